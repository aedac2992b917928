export * from './pips';
export * from './swap';
export * from './targets';
export * from './further-names';
