import { Service, inject } from '@angular/core';
import { DialogService } from '@wv/design-system/dialog';

/** Offers a client whose wallet can't pay for something to fill it. */
@Service()
export class FundOpening {
  private readonly dialogs = inject(DialogService);

  /** @returns Whether there is more in the wallet afterwards. */
  async open(lacking = 0): Promise<boolean> {
    const { FundDialog } = await import('./fund.dialog');
    const { role } = await this.dialogs.openDialog(FundDialog, { lacking }, { id: 'fund' });
    return role === 'funded';
  }
}
