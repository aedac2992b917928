export * from './value-control';
