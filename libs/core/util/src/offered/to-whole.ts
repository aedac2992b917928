import type { CountedList } from '../counted-list';

/** Screens of others don't say how many entries are missing: they get all of them, or an error. */
export function toWhole<Entry>({ readable, unreadable }: CountedList<Entry>): Entry[] {
  if (unreadable) throw new Error(`${unreadable} of the entries can't be read`);
  return [...readable];
}
