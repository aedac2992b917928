import { type Row, type TableColumn, type TableSort, valueOf } from './column';

const texts = new Intl.Collator(undefined, { numeric: true, sensitivity: 'base' });

const isMissing = (value: unknown) => value == null || value === '' || Number.isNaN(value);

/** Numbers, dates and flags by size, everything else as a text. */
function compare(a: unknown, b: unknown): number {
  if (typeof a === 'string' || typeof b === 'string') return texts.compare(String(a), String(b));
  return Number(a) - Number(b);
}

/** A sorted copy. What is missing comes last in both directions, and equal rows keep their order. */
export function sortRows<R extends Row>(rows: readonly R[], sort?: TableSort, column?: TableColumn<R>): readonly R[] {
  if (!sort) return rows;
  const turn = sort.dir === 'asc' ? 1 : -1;
  const order = column?.comparator;
  // Each value is looked up once, not once for each comparison.
  const entries = rows.map((row) => ({ row, value: valueOf(row, sort.prop) }));
  entries.sort((a, b) => {
    if (order) return turn * order(a.value, b.value, a.row, b.row, sort.dir);
    const missing = Number(isMissing(a.value)) - Number(isMissing(b.value));
    return missing || (isMissing(a.value) ? 0 : turn * compare(a.value, b.value));
  });
  return entries.map(({ row }) => row);
}
