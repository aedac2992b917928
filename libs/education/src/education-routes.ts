import type { Routes } from '@angular/router';
import type { AgendaType } from './event-kinds';
import type { VideoTypes } from './video-kinds';

export type EducationPage = AgendaType | VideoTypes;

/** The page of one kind of event, or of videos. */
export const educationRoutes = (type: EducationPage): Routes => [
  {
    path: '',
    data: { type },
    loadComponent: () =>
      type === 'EducationalVideos' || type === 'VideoTutorials'
        ? import('./videos.page').then((page) => page.VideosPage)
        : import('./events.page').then((page) => page.EventsPage),
  },
];
