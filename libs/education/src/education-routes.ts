import type { Route, Routes } from '@angular/router';
import type { AgendaType } from './event-kinds';
import type { VideoTypes } from './video-kinds';

export type EducationPage = AgendaType | VideoTypes | 'Lessons';

const videos = () => import('./videos.page').then((page) => page.VideosPage);
const events = () => import('./events.page').then((page) => page.EventsPage);

/** The pages without an agenda. */
const PAGES: Partial<Record<EducationPage, Route['loadComponent']>> = {
  EducationalVideos: videos,
  VideoTutorials: videos,
  Lessons: () => import('./lessons.page').then((page) => page.LessonsPage),
};

/** The page of one kind of event, of videos, or of lessons. */
export const educationRoutes = (type: EducationPage): Routes => [
  { path: '', data: { type }, loadComponent: PAGES[type] ?? events },
];
