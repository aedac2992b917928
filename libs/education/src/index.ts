export type { EventTypes } from './event-records';
export * from './event-routes';
