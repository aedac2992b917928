export * from './base-control';
export * from './button-toggle';
export * from './form-stepper-state.service';
export * from './increment-box';
export * from './pill';
export * from './select';
