export * from './api-gateway.effects';
export * from './feature-flag.effects';
export * from './provide-social-trading';
export * from './user.effects';
