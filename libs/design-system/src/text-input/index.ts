export * from './composition-fix.directive';
export * from './text-input';
