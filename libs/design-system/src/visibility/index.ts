export * from './observe-visibility-container.directive';
export * from './observe-visibility-tab.directive';
export * from './observe-visibility.directive';
