export * from './base-control';
export * from './button-toggle';
export * from '../offered/controls';
