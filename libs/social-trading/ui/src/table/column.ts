import type { TemplateRef } from '@angular/core';
import type { CurveScale } from '../curve';

export type Row = object;
export type SortDirection = 'asc' | 'desc';

export interface TableSort {
  prop: string;
  dir: SortDirection;
}

/** How rows are chosen: by their checkbox, or by pressing them; "multi" takes Ctrl and Shift into account. */
export const SelectionType = { Single: 'single', Multi: 'multi', MultiClick: 'multiClick', Checkbox: 'checkbox' } as const;
export type SelectionType = (typeof SelectionType)[keyof typeof SelectionType];

/** What a cell's template is given. */
export interface CellContext<R = Row> {
  $implicit: R;
  row: R;
  value: unknown;
  column: TableColumn<R>;
  rowIndex: number;
  isSelected: boolean;
  isExpanded: boolean;
  /** Selects or deselects the row. */
  onCheckboxChangeFn: () => void;
}

/** A column, with the options that its cell template reads. */
export interface TableColumn<R = Row> extends CellOptions<R> {
  /** Where the row holds the value; "profile.username" leads into a record. */
  prop?: string;
  /** A translation key, or nothing for an empty header. */
  name?: string;
  /** The key that the caller gave as `name`. */
  translationKeyName?: string;
  cellTemplate?: TemplateRef<unknown> | null;
  /** The cell's text, where it needs no template. Without this it is the value as it stands. */
  write?: (row: R) => string;
  headerTemplate?: TemplateRef<unknown> | null;
  /** In px, when all columns have one; the table shares its room out in these proportions. */
  width?: number;
  sortable?: boolean;
  comparator?: (a: unknown, b: unknown, rowA: R, rowB: R, direction: SortDirection) => number;
  /** Figures stand at the end of their column. */
  isFigure?: boolean;
  headerClass?: string;
  cellClass?: string;
  hide?: (rows: readonly R[]) => boolean;
  /** The classes of cells and header while `hide` answers false. */
  hiddenClass?: string;
}

/** What the named cell templates read of their column. */
export interface CellOptions<R = Row> {
  className?: string;
  translationKey?: (row: R) => string;
  showBadge?: (row: R) => boolean;
  isDividedBy100?: boolean;
  /** "1.2-4": least integer digits, least and greatest number of decimals. */
  digits?: string;
  action?: CellAction;
  disabled?: { prop: string; icon?: string; title?: string };
  containerClass?: string;
  selectionType?: SelectionType;
  headerCustom?: string;
  /** A property of the row, or a currency's code. */
  currency?: string;
  defaultValue?: string;
  bypassTranslation?: boolean;
  formatter?: (text: string) => string;
  positiveNegative?: boolean;
  dateFormat?: string;
  staticCssClass?: string;
  canCopyStrategy?: boolean;
  /** From `scaleOf`, for small curves. */
  scale?: CurveScale;
  getter?: (type: unknown) => string;
  click?: (row: R) => void;
}

export interface CellAction {
  type?: 'close' | 'dialog' | 'icon' | 'closePosition';
  /** Each button says what it hands over. */
  onClick: (...given: never[]) => void;
  icon?: string;
}

/** A list that the gateway has sorted stays in its order. */
export const inGivenOrder = () => 0;

/** What a row holds under a property; "profile.username" leads into a record. */
export function valueOf(row: Row, prop = ''): unknown {
  if (prop in row) return row[prop as never];
  return prop.split('.').reduce<unknown>((value, name) => (value as Record<string, unknown> | null | undefined)?.[name], row);
}
