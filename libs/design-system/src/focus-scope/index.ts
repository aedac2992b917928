export * from './focus-scope.directive';
