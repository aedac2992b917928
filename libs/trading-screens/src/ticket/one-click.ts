import { Service, computed, inject, linkedSignal } from '@angular/core';
import { DialogService } from '@wv/design-system/dialog';
import { OrderFormPresetStore } from '@wv/domains/shared/client-trading/data-access';
import { injectUserStore } from '@wv/tokens/user';
import { OneClickDialog } from './one-click.dialog';

/** Whether a press on a price sends an order at once. It begins when the client has agreed to it. */
@Service({ autoProvided: false })
export class OneClick {
  private readonly presets = inject(OrderFormPresetStore);
  private readonly dialogs = inject(DialogService);
  private readonly account = injectUserStore().tradingAccountId;
  /** Another account, which any tab may switch to, is not traded on in one click before the client asks for it again. */
  private readonly meant = linkedSignal<number | null, number | null>({
    source: this.account,
    computation: (account, previous) => (previous && previous.source !== null ? null : account),
  });
  readonly isOn = computed(() => this.presets.isOneClickOrder() && this.meant() !== null);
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
    this.meant.set(isOn ? account : null);
    await this.presets.setOneClickOrder(isOn);
  }
}
