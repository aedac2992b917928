import { ElementRef, type Signal, effect, inject } from '@angular/core';
import { injectUserStore } from '@wv/tokens/user';

/**
 * What each dialog about a trade needs: the account that it was opened for, and a way to close itself and no other dialog. It
 * closes by itself as soon as its subject is gone: carried out, closed elsewhere, or left behind with another account.
 */
export function injectTradeDialog(subject: Signal<unknown>) {
  const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  const account = injectUserStore().tradingAccountId();
  const close = (): void => void host.closest('ion-modal')?.dismiss();
  effect(() => {
    if (!subject()) close();
  });
  return { account: account ?? 0, close };
}
