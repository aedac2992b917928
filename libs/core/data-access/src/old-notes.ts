import { tidyNotes } from './sent-orders';

/** Notes of former versions named accounts, sums and whole payment forms, cards included. To be called at every start. */
export function deleteOldNotes(): void {
  for (const storage of [localStorage, sessionStorage])
    for (const key of Object.keys(storage)) if (/^(order |fun_(sent|opened)_)/.test(key)) storage.removeItem(key);
  tidyNotes();
}
