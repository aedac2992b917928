export * from './observe-visibility.directive';
export * from '../offered/observe-visibility-container.directive';
export * from '../offered/observe-visibility-tab.directive';
