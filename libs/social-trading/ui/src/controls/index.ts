export * from './base-control';
export * from './button-toggle';
export * from './increment-box';
export * from '../offered/controls';
