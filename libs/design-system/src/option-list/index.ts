export * from './display-by';
export * from './option-icon';
export * from './option-list';
export * from './search-options';
