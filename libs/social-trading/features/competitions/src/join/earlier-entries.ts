import { inject } from '@angular/core';
import { injectTellOrder } from '@wv/domains/shared/ui-features/notification';
import { Entries } from './entries';
import { ENDS } from './tell-entry';

/** Tells clients of the entries that they have paid for without hearing of it. Needs an injection context. */
export async function tellEarlierEntries(): Promise<void> {
  const [entries, tell] = [inject(Entries), injectTellOrder(ENDS)];
  for (const name of await entries.findEarlier()) tell({ end: 'found', name });
}
