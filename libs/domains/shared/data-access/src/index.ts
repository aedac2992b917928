export * from './with-load';
