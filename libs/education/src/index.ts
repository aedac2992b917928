export * from './education-routes';

export const loadNextEvents = () => import('./next-events').then((file) => file.NextEventsComponent);
export * from './offered';
