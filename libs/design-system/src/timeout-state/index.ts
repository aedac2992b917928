export * from './timeout-state.directive';
