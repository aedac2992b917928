export * from './logger';
export * from './schema-validator.service';
export * from './gateway';
