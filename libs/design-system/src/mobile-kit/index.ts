export * from './mobile-kit';
