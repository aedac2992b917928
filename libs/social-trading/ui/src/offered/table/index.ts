export * from './cell-templates';
export * from './pagination-state.service';
export * from './sort.pipes';
export * from './table-host';
