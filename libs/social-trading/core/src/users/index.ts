export * from './user';
export * from './users.events';
export * from './users.store';
