export * from './dropdown';
export * from './templates';
