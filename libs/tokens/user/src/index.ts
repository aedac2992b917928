export * from './user-store';
