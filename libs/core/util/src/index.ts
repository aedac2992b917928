export * from './platform';
export * from './assets-path';
