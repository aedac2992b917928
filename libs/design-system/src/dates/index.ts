export * from './countdown';
export * from './formats';
