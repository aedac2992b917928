export * from './answer-competition-events';
export * from './competitions.routes';
export * from './requirements/load-popups';
