export * from './fast';
