import { linkedSignal } from '@angular/core';
import { signalStoreFeature, withLinkedState, withState } from '@ngrx/signals';
import { injectAuthService } from '@wv/tokens/auth';

/**
 * State that belongs to the signed-in client: it has its initial values again at the very moment when the client leaves,
 * so that nobody ever sees what belongs to another. What was set before a log-in stays.
 */
export function withClientState<State extends object>(initial: State) {
  const feature = signalStoreFeature(
    withLinkedState((_, { clientId } = injectAuthService()) =>
      Object.fromEntries(
        Object.entries(initial).map(([field, value]) => [
          field,
          linkedSignal<string | null, unknown>({
            source: clientId,
            computation: (_now, previous) => (previous && previous.source === null ? previous.value : value),
          }),
        ]),
      ),
    ),
  );
  // A record of signals is typed less exactly than the record that it was made from.
  return feature as unknown as ReturnType<typeof withState<State>>;
}
