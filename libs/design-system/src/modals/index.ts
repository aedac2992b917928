export * from './modals';
