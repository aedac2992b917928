export * from './adaptive-panel';
export * from './resize-observer';
