import { type Row, comparePhone, median, openMembersArea, readBlockingTime, signIn, waitForText } from './measure.ts';

const ROUNDS = 7;
/** In ms, after a page has appeared: what it leaves for three seconds later is done, too. */
const REST = 4000;

/** In ms. */
const LIMIT = 300;

/** Each page with what clients open it for. */
const PAGES = {
  '/trades/EURUSD': 'app-order-buttons button',
  '/member': 'app-prices wv-price',
  '/payment/deposit': 'fun-methods li a',
  '/copy-trading': 'st-strategy-table wv-percent',
  '/competitions': 'st-competition-card',
  '/research': 'main h1',
  '/trades/positions': 'app-open-positions wv-pnl-value',
};

/** As many as an account holds. */
const POSITIONS = 300;
const ORDERS = '/pubapi/trades/v1/orders';

/** For how long a phone leaves taps waiting while somebody who is signed in, and holds many positions, opens a page. */
export default async function firstTap(): Promise<Row[]> {
  const area = await openMembersArea();
  const first = await signIn(area, 'elena.marin', { viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  const context = first.context();
  await first.close();
  await area.visitor.logIn('elena.marin');
  const { data } = (await area.visitor.trade('GET', 'orders')).body;
  const openTrades = Array.from({ length: POSITIONS }, (_, at) => ({
    ...data.openTrades[at % data.openTrades.length],
    tradeId: at + 1,
  }));
  const many = { path: ORDERS, method: 'GET', answer: { data: { ...data, openTrades } } };

  const traces: Record<string, Buffer[]> = {};
  const rates: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    for (const [path, place] of Object.entries(PAGES)) {
      if (path === '/trades/positions') await area.visitor.send('POST', '/stand-in/moods', { body: many });
      // A tab that has shown another page would know most of the code already.
      const tab = await context.newPage();
      rates.push(await comparePhone(tab));
      await area.browser.startTracing(tab, { categories: ['toplevel', 'loading'] });
      await tab.goto(path, { waitUntil: 'commit' });
      await waitForText(tab, place);
      await tab.waitForTimeout(REST);
      (traces[path] ??= []).push(await area.browser.stopTracing());
      await tab.close();
      await area.visitor.send('DELETE', '/stand-in/moods');
    }
  }
  await area.close();
  const slower = median(rates);
  return Object.entries(traces).map(([path, each]) => ({
    name: `ms in which ${path} leaves a tap waiting while it opens`,
    value: median(each.map((trace) => readBlockingTime(trace, slower))),
    limit: LIMIT,
  }));
}
