import { type Row, SelectionType, valueOf } from './column';

/** Which rows are chosen once the client has pressed one. */
export function choose<R extends Row>(
  type: SelectionType,
  rows: readonly R[],
  chosen: readonly R[],
  pressed: R,
  keys: { ctrlKey: boolean; metaKey: boolean; shiftKey: boolean },
): readonly R[] {
  const last = chosen.at(-1);
  if (type === SelectionType.Multi && keys.shiftKey && last) {
    const [from = 0, to = 0] = [rows.indexOf(last), rows.indexOf(pressed)].toSorted((a, b) => a - b);
    return rows.slice(from, to + 1);
  }
  const adds = type === SelectionType.MultiClick || (type === SelectionType.Multi && (keys.ctrlKey || keys.metaKey));
  return adds ? toggle(chosen, pressed) : [pressed];
}

export const toggle = <R>(chosen: readonly R[], row: R): readonly R[] =>
  chosen.includes(row) ? chosen.filter((each) => each !== row) : [...chosen, row];

/** A single choice counts only if the row holds something under `prop`. */
export function countingRows<R extends Row>(type: SelectionType, chosen: readonly R[], prop?: string): readonly R[] {
  if (type !== SelectionType.Single) return chosen;
  const [first] = chosen;
  return first && prop && valueOf(first, prop) ? chosen : [];
}
