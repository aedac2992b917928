export * from './fast';
export * from './date-intervals';
export * from './command';
