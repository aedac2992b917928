export * from './multi-dropdown';
