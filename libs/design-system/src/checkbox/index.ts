export * from './checkbox';
export * from './checkbox-group';
