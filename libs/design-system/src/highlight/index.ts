export * from '../offered/highlight.pipe';
