export * from './messages';
export * from './life';
