import type { Routes } from '@angular/router';
import { type EducationPage, educationRoutes } from '@wv/education';
import { offerRoutes } from '@wv/promotions';

/** Fetched when the client opens the first agenda, or the offers. */
export const routesOf = (page: EducationPage | 'Offers'): Routes => (page === 'Offers' ? offerRoutes : educationRoutes(page));
