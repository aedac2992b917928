export * from './highlight.pipe';
