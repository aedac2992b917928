export * from './watch-copies';
