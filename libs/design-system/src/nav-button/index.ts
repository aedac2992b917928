export * from './nav-button';
