export * from './auth-service';
export * from './post-auth-return-url';
export * from './while-same-client';
export * from './watch-client';
export * from './offered';
