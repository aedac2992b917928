export * from './date-messages';
export * from './date-rules';
export * from './date-text';
