export * from './masked-control';
