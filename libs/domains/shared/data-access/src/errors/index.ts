export * from './error-shapes';
export * from './handled-error-context';
