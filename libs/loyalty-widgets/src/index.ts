export * from './loyalty.routes';
export * from './loyalty-pages';
export * from './offered';
