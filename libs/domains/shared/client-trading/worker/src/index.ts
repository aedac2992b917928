export * from './messages';
export * from './life';
export * from './catalogue';
