import { linkedSignal } from '@angular/core';
import { signalStoreFeature, withLinkedState, type withState } from '@ngrx/signals';
import { type Owner, signedInClient } from './owners';

/**
 * State that belongs to somebody: it has its initial values again at the very moment when its owner changes, so that nobody
 * ever sees what belongs to another.
 */
export function withClientState<State extends object>(initial: State, owner: Owner = signedInClient) {
  const feature = signalStoreFeature(
    withLinkedState((_, source = owner()) =>
      Object.fromEntries(
        Object.entries(initial).map(([field, value]) => [field, linkedSignal({ source, computation: () => value as unknown })]),
      ),
    ),
  );
  // A record of signals is typed less exactly than the record that it was made from.
  return feature as unknown as ReturnType<typeof withState<State>>;
}
