export * from './auth-mocks';
