export * from './loyalty.routes';
