export * from '../offered/src-set.directive';
