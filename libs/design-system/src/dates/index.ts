export * from './countdown';
export * from './formats';
export * from './further-names';
