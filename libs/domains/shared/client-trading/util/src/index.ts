export * from './fast';
export * from './date-intervals';
export * from './command';
export * from './keep-stored';
