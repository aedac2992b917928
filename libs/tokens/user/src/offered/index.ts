export * from './user-store-mock';
