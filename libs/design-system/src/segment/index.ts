export * from './segment';
export * from './segment-button';
