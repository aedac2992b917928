import { Component, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { type FormlyFieldConfig, FormlyForm, provideFormlyCore } from '@ngx-formly/core';
import { InputComponent } from '@wv/design-system/text-input';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { NetworkService } from '@wv/network';
import { StTradeSide } from '@wv/social-trading/core/trading';
import { PositionsStore } from '@wv/social-trading/core/vocabulary';
import { moreTicketFields } from './more-fields';
import { OnlyNumberDirective } from './only-number.directive';
import { ticketFields } from './registry';

const position = {
  id: 7,
  symbol: 'EURUSD',
  type: StTradeSide.BUY,
  volume: 0.5,
  openPrice: 1.1,
  profit: 12.4,
  marketIsClosed: false,
};
const digits = signal(5);
const target = { digits, first: () => 1.084, isWrong: signal(false) };
const instrument = {
  symbolName: 'EURUSD',
  symbolDisplayName: 'EURUSD',
  noOfDecimals: 5,
  bidAsk: signal({ bid: 1.084, ask: 1.0841 }),
  holidays: [],
  tradingHours: {
    serverTimeZone: 'UTC',
    intervals: [{ from: { day: 0, hour: 0, minute: 0 }, to: { day: 6, hour: 24, minute: 0 } }],
  },
};
const volume = { min: 0.01, max: 50, digitsInfo: 2, increment: 0.01 };

@Component({
  selector: 'common-ticket-fields-gallery',
  imports: [FormlyForm, InputComponent, OnlyNumberDirective],
  providers: [
    provideFormlyCore([ticketFields, moreTicketFields]),
    { provide: PositionsStore, useValue: { positions: signal([position]) } },
    { provide: NetworkService, useValue: { hasLivePrices: signal(true) } },
    { provide: SymbolsStore, useValue: { selectedSymbolEntity: signal(instrument), getSymbol: () => instrument } },
  ],
  template: `
    <formly-form [form]="filled" [fields]="fields" [model]="model" [options]="options" />
    <small>Nothing entered yet</small>
    <formly-form [form]="empty" [fields]="emptyFields" [model]="{}" />
    <wv-ion-input commonOnlyNumber floatingLabel label="Nothing but a number" [digits]="2" />
  `,
})
export default class TicketFieldsGallery {
  protected readonly filled = new FormGroup({});
  protected readonly empty = new FormGroup({});
  protected readonly model = { volume: 0.4, side: 'BUY', takeProfit: 1.09, stopLoss: 1.08 };
  protected readonly options = { formState: { collapsed: true } };
  protected readonly fields: FormlyFieldConfig[] = [
    { type: 'edit-position-header', props: { position, maskOptions: { numberOfDecimals: 2 } } },
    { key: 'side', type: 'buy-sell-v2', props: { price: signal({ bid: 1.084, ask: 1.0841 }), digits } },
    { key: 'volume', type: 'volume-v2', props: { volume: signal({ min: 0.01, max: 50, digits: 2, step: 0.01 }) } },
    {
      wrappers: ['toggle-section'],
      props: { label: 'ticket_take_profit', reset: signal({ checked: true }) },
      fieldGroup: [
        { key: 'takeProfit', type: 'take-profit-v2', props: target },
        { key: 'stopLoss', type: 'wv-stop-loss', props: target },
      ],
    },
    {
      key: 'lots',
      type: 'increment-box-small',
      wrappers: ['collapse-expand'],
      defaultValue: 2,
      props: { ...volume, label: 'Lots' },
    },
    {
      key: 'limit',
      type: 'increment-tpsl',
      defaultValue: 1.08,
      wrappers: ['border', 'action'],
      props: {
        label: 'Limit',
        maskOptions: { decimals: 5 },
        border: 'limit',
        action: { title: 'Place', click: () => undefined },
      },
    },
    { key: 'sort', defaultValue: 'equity' },
    { key: 'orderBy', type: 'order-by', props: { match: 'sort' } },
  ];
  protected readonly emptyFields: FormlyFieldConfig[] = [
    { key: 'volume', type: 'volume-v2', props: { volume: signal({ min: 0.01, max: 50, digits: 2, step: 0.01 }) } },
    {
      key: 'side',
      type: 'bid-ask',
      props: volume,
    },
    { key: 'takeProfit', type: 'wv-take-profit', props: target },
    { key: 'stopLoss', type: 'stop-loss-v2', props: { ...target, isWrong: signal(true) } },
  ];
}
