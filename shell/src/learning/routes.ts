import type { Routes } from '@angular/router';
import { type EventTypes, eventRoutes } from '@wv/education';
import { offerRoutes } from '@wv/promotions';

/** Fetched when the client opens the first agenda, or the offers. */
export const routesOf = (page: EventTypes | 'Offers'): Routes => (page === 'Offers' ? offerRoutes : eventRoutes(page));
