export * from './competitions.routes';
export * from './requirements/load-popups';
