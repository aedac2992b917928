import type { Routes } from '@angular/router';
import type { EventTypes } from './event-records';

/** The page of one kind of event. */
export const eventRoutes = (type: EventTypes): Routes => [
  { path: '', data: { type }, loadComponent: () => import('./events.page').then((page) => page.EventsPage) },
];
