export * from './observe-visibility.directive';
export * from './further-names';
