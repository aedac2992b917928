export * from './answer-events';
export * from './provide-social-trading';
