export * from './figures';
export * from './hint';
export * from './tier-medal';
