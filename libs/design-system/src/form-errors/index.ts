export * from './error-message';
export * from './first-error';
export * from './further-names';
