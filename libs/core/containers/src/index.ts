export * from './container';
export * from './init-mfe';
export * from './load-chunk';
export * from './open-application';
