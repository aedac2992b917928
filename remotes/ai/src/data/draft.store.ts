import { patchState, signalStore, withMethods } from '@ngrx/signals';
import { withClientState } from '@wv/domains/shared/data-access';

/** The question that a client has written and not sent: it outlives the page or panel that it was written in. */
export const DraftStore = signalStore(
  { providedIn: 'root' },
  withClientState({ text: '' }),
  withMethods((store) => ({ keep: (text: string): void => patchState(store, { text }) })),
);
