export * from './disclaimer';
export * from './format-bytes.pipe';
export * from './keyboard-aware-scroll.directive';
export * from './numeric-field';
export * from './page-card-layout';
export * from './side-drawer';
export * from './truncate.pipe';
export * from './price-change.directive';
