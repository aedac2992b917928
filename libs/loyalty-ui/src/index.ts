export * from './figures';
export * from './hint';
export * from './tier-medal';
export * from './legend-chip';
export * from './coin-formula';
