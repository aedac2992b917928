export * from './get-html-input';
