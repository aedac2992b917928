import { Service, inject } from '@angular/core';
import { Dispatcher } from '@ngrx/signals/events';
import { DialogService } from '@wv/design-system/dialog';
import { accountTransferEvents, competitionBalanceEvents } from '../competitions.events';

/** Offers a client whose wallet can't pay for something to fill it. */
@Service()
export class FundOpening {
  private readonly dialogs = inject(DialogService);
  private readonly dispatcher = inject(Dispatcher);

  /** @returns Whether there is more in the wallet afterwards. */
  async open(lacking = 0): Promise<boolean> {
    const { FundDialog } = await import('./fund.dialog');
    const { role } = await this.dialogs.openDialog(FundDialog, { lacking }, { id: 'fund' });
    return role === 'funded';
  }

  /** For those who ask by an event, and hear by one that it is over. */
  async answer(asked?: { readonly lacking: number }): Promise<void> {
    const { initInsufficientDialogSuccess, initInsufficientDialogError } = competitionBalanceEvents;
    const { initFundDialogSuccess, initFundDialogError } = accountTransferEvents;
    try {
      await this.open(asked?.lacking);
      this.dispatcher.dispatch(asked ? initInsufficientDialogSuccess() : initFundDialogSuccess());
    } catch (error) {
      this.dispatcher.dispatch(asked ? initInsufficientDialogError() : initFundDialogError({ error }));
    }
  }
}
