import {
  type Row,
  comparePhone,
  median,
  openMembersArea,
  quietQuarter,
  readBlockingTime,
  signIn,
  waitForText,
} from './measure.ts';

const ROUNDS = 6;
/** In ms, after a page has appeared: what it leaves for three seconds later is done, too. */
const REST = 4000;

/** In ms. */
const LIMIT = 300;

/** Each page with what clients open it for. */
const PAGES = {
  '/trades/EURUSD': 'app-order-buttons button',
  '/member': 'app-prices wv-price',
  '/payment/deposit': 'fun-methods li a',
  '/research': 'main h1',
};

/** For how long a phone leaves taps waiting while somebody who is signed in opens a page. */
export default async function firstTap(): Promise<Row[]> {
  const area = await openMembersArea();
  const first = await signIn(area, 'elena.marin', { viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  const context = first.context();
  await first.close();
  const traces: Record<string, Buffer[]> = {};
  const rates: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    for (const [path, place] of Object.entries(PAGES)) {
      // A tab that has shown another page would know most of the code already.
      const tab = await context.newPage();
      rates.push(await comparePhone(tab));
      await area.browser.startTracing(tab, { categories: ['toplevel', 'loading'] });
      await tab.goto(path, { waitUntil: 'commit' });
      await waitForText(tab, place);
      await tab.waitForTimeout(REST);
      (traces[path] ??= []).push(await area.browser.stopTracing());
      await tab.close();
    }
  }
  await area.close();
  const slower = median(rates);
  return Object.entries(traces).map(([path, each]) => ({
    name: `ms in which ${path} leaves a tap waiting while it opens`,
    value: quietQuarter(each.map((trace) => readBlockingTime(trace, slower))),
    limit: LIMIT,
  }));
}
