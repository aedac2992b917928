export * from './adaptive-panel';
