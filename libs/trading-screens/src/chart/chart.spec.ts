import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ChartFeed, OpenPositionsStore, PendingOrdersStore, SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { SettingsStore } from '@wv/domains/shared/data-access';
import { provideUserStore } from '@wv/domains/shared/user';
import { provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { TradeDialogs } from '../positions/trade-dialogs';
import { TargetPrices } from '../ticket/target-prices';
import { TicketService } from '../ticket/ticket.service';
import { ChartComponent } from './chart';
import { ChartSettings } from './chart-settings';
import { ChartSync } from './chart-sync';

it('takes a dragged line to the nearest price that the instrument can have', async () => {
  const instrument = signal({
    symbolName: 'CORN',
    noOfDecimals: 2,
    tickSize: signal(0.25),
    bidAsk: signal({ bid: 450, ask: 450.5 }),
  });
  const change = vi.fn();
  const draft = {
    instrument,
    change,
    order: () => ({ side: 'BUY', isPending: false }),
    toOrder: () => ({ volume: 1, takeProfit: 452 }),
  };
  const unused = [ChartFeed, ChartSettings, ChartSync, OpenPositionsStore, PendingOrdersStore, TargetPrices, TradeDialogs];
  TestBed.configureTestingModule({
    providers: [
      provideAuthServiceMock({ clientId: signal('ann') }),
      provideUserStore(),
      provideTestTexts(),
      { provide: SymbolsStore, useValue: { selectedSymbolEntity: instrument } },
      { provide: SettingsStore, useValue: { isDarkMode: signal(false) } },
      { provide: TicketService, useValue: { isOpen: signal(true), draft: signal(draft) } },
      ...unused.map((provide) => ({ provide, useValue: {} })),
    ],
  });
  const template = `<button (click)="move({ id: 'planned takeProfit', price: 453.13 })">Drag</button>`;
  TestBed.overrideComponent(ChartComponent, { set: { template, imports: [] } });
  await TestBed.compileComponents();
  const { nativeElement } = TestBed.createComponent(ChartComponent);
  nativeElement.querySelector('button').click();
  expect(change).toHaveBeenCalledExactlyOnceWith({ takeProfit: 453.25 });
});
