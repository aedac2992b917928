export * from './provide-request-chain';
