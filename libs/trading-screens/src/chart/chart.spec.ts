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

const change = vi.fn();

/** @param template In place of the chart's own. */
async function open(template: string): Promise<HTMLElement> {
  const instrument = signal({
    symbolName: 'CORN',
    noOfDecimals: 2,
    tickSize: signal(0.25),
    bidAsk: signal({ bid: 450, ask: 450.5 }),
  });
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
  TestBed.overrideComponent(ChartComponent, { set: { template, imports: [] } });
  await TestBed.compileComponents();
  const chart = TestBed.createComponent(ChartComponent);
  await chart.whenStable();
  return chart.nativeElement;
}

it('takes a dragged line to the nearest price that the instrument can have', async () => {
  const chart = await open(`<button (click)="move({ id: 'planned takeProfit', price: 453.13 })">Drag</button>`);
  chart.querySelector('button')?.click();
  expect(change).toHaveBeenCalledExactlyOnceWith({ takeProfit: 453.25 });
});

it('begins days as their candles do, also where the gateway names no time zone', async () => {
  expect((await open('{{ serverTimeZone() }}')).textContent).toBe('Asia/Nicosia');
});
