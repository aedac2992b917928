export * from './education-routes';
export * from './further-names';

export const loadNextEvents = () => import('./next-events').then((file) => file.NextEventsComponent);
