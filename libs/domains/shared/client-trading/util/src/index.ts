export * from './fast';
export * from './date-intervals';
