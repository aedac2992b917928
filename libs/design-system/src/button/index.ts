export * from './button';
export * from './icon-button.directive';
export * from './modal-button-autosize.directive';
export * from './one-press.directive';
