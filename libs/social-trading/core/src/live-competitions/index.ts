export * from './competition-session';
export * from './competition-watch';
export * from './competitions-live-socket';
export type { LiveMessage } from './read-frame';
