export * from './hold-click.directive';
export * from './long-press.directive';
