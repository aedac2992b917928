import { Component, type Signal } from '@angular/core';
import { OrderButtonsComponent, type QuotedInstrument } from '@members-area/trading-screens';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { OrderDirection } from '@wv/domains/shared/client-trading/data-access';

export interface BuySellProps {
  readonly price: QuotedInstrument['bidAsk'];
  /** Of a price. */
  readonly digits: Signal<number>;
  /** Sides that can't be traded now. */
  readonly blocked?: Signal<readonly OrderDirection[]>;
}

/** Selling or buying, by the price of each side. */
@Component({
  selector: 'common-form-buy-sell-v2',
  imports: [OrderButtonsComponent],
  template: `
    <app-order-buttons
      [instrument]="{ symbolDisplayName: '', noOfDecimals: props.digits(), bidAsk: props.price }"
      [side]="formControl.value"
      [disabled]="props.blocked?.() ?? []"
      (pressed)="formControl.setValue($event)"
    />
  `,
})
export class BuySellField extends FieldType<FieldTypeConfig<BuySellProps>> {
  setSellType(): void {
    this.formControl.setValue(OrderDirection.Sell);
  }

  setBuyType(): void {
    this.formControl.setValue(OrderDirection.Buy);
  }
}
