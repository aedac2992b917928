export * from './competitions.routes';
