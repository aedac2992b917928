export * from './cell-templates';
export * from './column';
export * from './pagination-state.service';
export * from './sort.pipes';
export * from './table';
export * from './table-host';
