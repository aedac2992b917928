import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import {
  MarketOpenStateService,
  OpenPositionsStore,
  OrderObstacle,
  SymbolsStore,
  TradingDesk,
  findPriceObstacle,
} from '@wv/domains/shared/client-trading/data-access';
import { DIALOG_PARTS } from '../lists/dialog-parts';
import { InstrumentNameComponent } from '../lists/instrument-name';
import { SideComponent } from '../lists/side';
import { TargetsComponent } from '../ticket/targets';
import { editTargets } from './edit-targets';
import { injectTradeDialog } from './trade-dialog';
import type { ProposedPrices } from './trade-dialogs';

/** Changes take profit and stop loss of an open position. */
@Component({
  selector: 'app-edit-position-dialog',
  imports: [...DIALOG_PARTS, InstrumentNameComponent, SideComponent, TargetsComponent, TranslocoPipe],
  providers: [MarketOpenStateService],
  templateUrl: './edit-position.dialog.html',
  styleUrl: '../lists/dialog.css',
  host: { class: 'wv-ion-modal' },
})
export class EditPositionDialog {
  readonly id = input.required<number>();
  readonly proposed = input<ProposedPrices>({});
  private readonly store = inject(OpenPositionsStore);
  private readonly symbols = inject(SymbolsStore);
  private readonly desk = inject(TradingDesk);

  protected readonly position = computed(() => this.store.openPositionsEntityMap()[this.id()]);
  private readonly dialog = injectTradeDialog(this.position);
  protected readonly instrument = computed(() => this.symbols.getSymbol(this.position()?.symbol ?? ''));
  private readonly market = inject(MarketOpenStateService).getSymbolOpenStatus(computed(() => this.position()?.symbol));
  protected readonly isSaving = this.store.isModifyingOrder;

  protected readonly targets = editTargets(this.position, this.proposed);
  protected readonly hasChanges = computed(() => Object.keys(this.targets.changes() ?? {}).length > 0);
  protected readonly obstacle = computed((): OrderObstacle | undefined => {
    const [position, instrument, changes] = [this.position(), this.instrument(), this.targets.changes()];
    if (!position || !instrument) return undefined;
    if (!changes) return { text: 'ticket_price_missing' };
    if (!this.market().isOpen) return { text: 'ticket_market_closed' };
    const { symbol, direction, quantity: volume } = position;
    return findPriceObstacle({ symbol, direction, volume, ...changes }, instrument);
  });

  protected async save(): Promise<void> {
    const { end } = await this.desk.changeTargets(this.dialog.account, { id: this.id(), ...this.targets.changes() });
    if (end !== 'refused') this.dialog.close();
  }
}
