export * from './competitions.store';
