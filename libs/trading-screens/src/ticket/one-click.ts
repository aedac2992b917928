import { Service, inject, linkedSignal, untracked } from '@angular/core';
import { DialogService } from '@wv/design-system/dialog';
import { OrderFormPresetStore } from '@wv/domains/shared/client-trading/data-access';
import { injectUserStore } from '@wv/tokens/user';
import { OneClickDialog } from './one-click.dialog';
import { TicketService } from './ticket.service';

/** Whether pressing a price sends an order at once. Clients have to agree to it first. */
@Service({ autoProvided: false })
export class OneClick {
  private readonly presets = inject(OrderFormPresetStore);
  private readonly dialogs = inject(DialogService);
  private readonly account = injectUserStore().tradingAccountId;
  private readonly side = inject(TicketService).side;
  /** Turning it on in another tab doesn't discard an order that is being prepared here. */
  readonly isOn = linkedSignal({
    source: this.presets.isOneClickHere,
    computation: (isOn: boolean) => isOn && !untracked(this.side),
  });
  /** The state of its switch, which is already on while we ask the client to confirm. */
  readonly switch = linkedSignal(this.isOn);

  async set(isOn: boolean): Promise<void> {
    this.switch.set(isOn);
    await this.agree(isOn);
    this.switch.set(this.isOn());
  }

  private async agree(isOn: boolean): Promise<void> {
    const account = this.account();
    if (isOn && this.presets.isOneClickOrderModalShow()) {
      const { role } = await this.dialogs.openDialog(OneClickDialog);
      if (role !== 'confirm') return;
      await this.presets.setOneClickOrderModalShow(false);
    }
    if (this.account() !== account) return;
    const stored = this.presets.setOneClickOrder(isOn);
    this.isOn.set(isOn);
    await stored;
  }
}
