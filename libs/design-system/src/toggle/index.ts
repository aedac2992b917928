export * from './toggle';
