export * from './clipboard.directive';
