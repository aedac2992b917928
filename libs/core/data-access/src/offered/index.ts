export * from './app-initialized-mock';
export * from './firebase';
export * from './is-log-level';
