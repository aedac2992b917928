export * from './adaptive-panel';
export * from './resize-observer';
export * from './scroll-observer';
export * from './was-opened';
