export * from './tell-ended-copies';
