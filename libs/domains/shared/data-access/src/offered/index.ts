export * from './members-of';
