export * from './user-store';
export * from './offered';
