import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import {
  OrderObstacle,
  OrderType,
  PendingOrdersStore,
  SymbolsStore,
  TradingDesk,
  findPriceObstacle,
  getPriceConfiguration,
} from '@wv/domains/shared/client-trading/data-access';
import { DIALOG_PARTS } from '../lists/dialog-parts';
import { InstrumentNameComponent } from '../lists/instrument-name';
import { SideComponent } from '../lists/side';
import { editTargets } from '../positions/edit-targets';
import { injectTradeDialog } from '../positions/trade-dialog';
import type { ProposedPrices } from '../positions/trade-dialogs';
import { IncrementalInputComponent } from '../ticket/incremental-input';
import { TargetsComponent } from '../ticket/targets';

/** Changes the price and the targets of a pending order. */
@Component({
  selector: 'app-edit-order-dialog',
  imports: [
    ...DIALOG_PARTS,
    FormsModule,
    IncrementalInputComponent,
    InstrumentNameComponent,
    SideComponent,
    TargetsComponent,
    TranslocoPipe,
  ],
  templateUrl: './edit-order.dialog.html',
  styleUrl: '../lists/dialog.css',
  host: { class: 'wv-ion-modal' },
})
export class EditOrderDialog {
  readonly id = input.required<number>();
  readonly proposed = input<ProposedPrices>({});
  private readonly store = inject(PendingOrdersStore);
  private readonly symbols = inject(SymbolsStore);
  private readonly desk = inject(TradingDesk);

  protected readonly order = computed(() => this.store.pendingOrdersEntityMap()[this.id()]);
  private readonly dialog = injectTradeDialog(this.order);
  protected readonly instrument = computed(() => this.symbols.getSymbol(this.order()?.symbol ?? ''));
  protected readonly isSaving = this.store.isModifyingOrder;
  protected readonly configuration = getPriceConfiguration;

  protected readonly price = linkedSignal(
    computed((): number | null => this.proposed().price ?? this.order()?.placedPrice ?? null),
  );
  protected readonly targets = editTargets(this.order, this.proposed);
  protected readonly changes = computed(() => {
    const [price, targets] = [this.price(), this.targets.changes()];
    return price && targets && { ...targets, ...(price !== this.order()?.placedPrice && { price }) };
  });
  protected readonly hasChanges = computed(() => Object.keys(this.changes() || {}).length > 0);
  protected readonly obstacle = computed((): OrderObstacle | undefined => {
    const [order, instrument, price] = [this.order(), this.instrument(), this.price()];
    if (!order || !instrument) return undefined;
    if (!price || !this.changes()) return { text: 'ticket_price_missing' };
    const { symbol, direction, quantity: volume } = order;
    // The list does not tell the limit price of a stop-limit order; its stop has to lie like any other.
    const type = order.type === OrderType.StopLimit ? OrderType.Stop : order.type;
    const targets = { takeProfit: this.targets.takeProfit() ?? 0, stopLoss: this.targets.stopLoss() ?? 0 };
    return findPriceObstacle({ symbol, direction, volume, type, price, ...targets }, instrument);
  });

  protected async save(): Promise<void> {
    const { end } = await this.desk.changePendingOrder(this.dialog.account, this.id(), this.changes() || {});
    if (end !== 'refused') this.dialog.close();
  }
}
