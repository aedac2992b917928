export * from './answer-competition-events';
export * from './competitions.routes';
export * from './offered';
export * from './requirements/load-popups';
