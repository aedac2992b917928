import type { Row, TableColumn } from './column';

const join = (...classes: (string | undefined)[]) => classes.filter(Boolean).join(' ');

/**
 * The columns as they are drawn. Those of the caller stay untouched: they may be constants. The rows are read only if a column
 * depends on them, or each new row would draw all cells anew.
 */
export const columnsToShow = <R extends Row>(
  columns: readonly TableColumn<R>[],
  rows: () => readonly R[],
  headerClass?: string,
): readonly TableColumn<R>[] =>
  columns.map((column) => {
    const shown = { ...column, translationKeyName: column.name, headerClass: join(column.headerClass, headerClass) };
    const both = column.hide && (column.hide(rows()) ? 'hidden' : column.hiddenClass);
    return both ? { ...shown, headerClass: both, cellClass: both } : shown;
  });
