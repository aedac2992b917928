export * from './async-multi-select';
export * from './base-control';
export * from './button-toggle';
export * from './increment-box';
export type { SelectOption } from './select';
export * from '../offered/controls';
