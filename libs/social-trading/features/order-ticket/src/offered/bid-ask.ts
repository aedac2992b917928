import { Component, type Signal, computed, input, output } from '@angular/core';
import { OrderButtonsComponent, type QuotedInstrument } from '@members-area/trading-screens';
import type { OrderDirection } from '@wv/domains/shared/client-trading/data-access';

/** What a price button shows. */
export interface BidAskState {
  readonly price: QuotedInstrument['bidAsk'];
  readonly marketIsOpened: boolean;
  /** How many decimals each price has. */
  readonly format: number;
  /** Whether prices arrive. */
  readonly liveDataIsGood: boolean;
  /** The instrument's name. */
  readonly symbol: string;
}

/** The live price of one side as a button. It only tells that it was pressed. */
@Component({
  selector: 'common-bid-ask',
  imports: [OrderButtonsComponent],
  template: `
    @if (quoted(); as instrument) {
      <app-order-buttons
        [instrument]="instrument"
        [only]="type()"
        [side]="side()"
        [disabled]="isBlocked() ? [type()] : []"
        [isBusy]="loading()"
        (pressed)="triggerAction.emit($event)"
      />
    }
  `,
  styles: ':host { display: block; }',
})
export class BidAskComponent {
  readonly state = input.required<BidAskState | undefined>();
  readonly type = input.required<OrderDirection>();
  readonly loading = input.required<boolean>();
  /** The chosen side, if this is one of two buttons. */
  readonly side = input<OrderDirection>();
  readonly isBlocked = input(false);
  readonly triggerAction = output<OrderDirection>();

  protected readonly quoted: Signal<QuotedInstrument | undefined> = computed(() => {
    const state = this.state();
    return state && { symbolDisplayName: state.symbol, noOfDecimals: state.format, bidAsk: state.price };
  });
}
