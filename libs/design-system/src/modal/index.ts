export * from '../button/modal-button-autosize.directive';
export * from './modal';
export * from './modal-button';
export * from './modal-close-button';
export * from './modal-close.directive';
export * from './modal-slots.directive';
