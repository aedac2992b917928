export * from './radio-button';
export * from './radio-group';
export * from './radio-option';
