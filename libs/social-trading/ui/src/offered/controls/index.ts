export * from './date-picker';
export * from './dropzone.directive';
export * from './form-stepper-state.service';
export * from './long-press.directive';
export * from './pill';
export { CommonSelectComponent } from './select';
export * from './slider.directive';
export * from './stepper';
