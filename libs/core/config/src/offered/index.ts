export * from './language-codes';
