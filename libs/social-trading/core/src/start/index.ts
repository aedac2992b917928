export * from './answer-events';
export * from './provide-dialogs';
export * from './provide-social-trading';
