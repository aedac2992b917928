export * from './src-set.directive';
