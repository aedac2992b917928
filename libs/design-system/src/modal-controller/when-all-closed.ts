import type { Modals } from './modal-controller';

/** Resolves once no dialog or panel is open. What opens by itself waits for it: it would cover what a client is about to press. */
export async function whenAllClosed(modals: Modals): Promise<void> {
  for (let top = await modals.getTop(); top; top = await modals.getTop()) await top.onDidDismiss();
}
