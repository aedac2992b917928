import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { AccountFigures, OpenPositionsStore } from '@wv/domains/shared/client-trading/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { USER_STORE_TOKEN } from '@wv/tokens/user';
import { OrderHistory } from './order-history';

const ids = { positionId: 1, tradingAccountId: 7, symbol: 'EURUSD', comment: '', digits: 5 };
const times = { openTime: '2026-11-11T10:30:00Z', closeTime: '2026-11-11T12:00:00Z' };
const figures = { quantity: 1, openPrice: 1.1, closePrice: 1.2, stopLoss: 0, takeProfit: 0, profit: 50, commission: 0, swap: 0 };

/** The history of account 7, of which one page has been read. */
function setUp(closedOrders: object[], next: string | null) {
  const user = { tradingAccountId: () => 7, accountCurrencyDecimalDigits: () => 2 };
  TestBed.configureTestingModule({
    providers: [
      OrderHistory,
      provideTestGateway(),
      provideAuthServiceMock(),
      { provide: USER_STORE_TOKEN, useValue: user },
      { provide: UserStore, useValue: user },
      { provide: OpenPositionsStore, useValue: {} },
      { provide: AccountFigures, useValue: {} },
    ],
  });
  const history = TestBed.inject(OrderHistory);
  history.load();
  const pagination = { limit: 50, totalEntities: 2, links: { previous: null, next } };
  TestBed.inject(HttpTestingController)
    .expectOne(({ url }) => url.includes('order-history'))
    .flush({ data: { closedOrders }, metadata: { pagination } });
  const sums = () => history.days().map(({ deals, sum }) => [deals.map(({ tradeId }) => tradeId), sum]);
  return { history, sums };
}

it('keeps the trades that can be read, and sums none while one of them is missing', () => {
  const { history, sums } = setUp(
    [
      { tradeId: 2, ...ids, ...times, ...figures },
      { tradeId: 1, ...ids, ...times },
    ],
    null,
  );
  expect(sums()).toEqual([[[2], undefined]]);
  expect([history.unreadable(), history.hasMore()]).toEqual([1, false]);
});

it('knows a day as a whole once an older trade of any account has come', () => {
  const own = { tradeId: 2, ...ids, ...times, ...figures };
  const older = { ...own, tradeId: 1, tradingAccountId: 8, closeTime: '2026-11-09T12:00:00Z' };
  expect(setUp([own, older], '/pubapi/trades/v1/order-history?offset=2').sums()).toEqual([[[2], 50]]);
});

it('groups them by other days once the client has travelled', () => {
  /** In ms ahead of UTC. */
  let zone = 0;
  const midnight = vi.spyOn(Date.prototype, 'setHours').mockImplementation(function (this: Date) {
    return this.setTime(new Date(+this + zone).setUTCHours(0, 0, 0, 0) - zone);
  });
  vi.useFakeTimers({ now: new Date('2026-11-11T20:00:00Z') });
  onTestFinished(() => {
    vi.useRealTimers();
    midnight.mockRestore();
  });
  const { history } = setUp([{ tradeId: 1, ...ids, ...times, ...figures }], null);
  const read = () => history.days().map(({ start }) => start.toISOString());
  expect(read()).toEqual(['2026-11-11T00:00:00.000Z']);
  zone = 13 * 3_600_000;
  vi.advanceTimersByTime(60_000);
  expect(read()).toEqual(['2026-11-11T11:00:00.000Z']);
});
