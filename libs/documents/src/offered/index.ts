export * from './document-example-image';
export * from './document-instruction.pipe';
