import { type Row, comparePhone, median, openMembersArea, readBlockingTime, signIn, slowDown, waitForText } from './measure.ts';

const ROUNDS = 5;
/** In ms, after a page has appeared: what it leaves for three seconds later is done, too. */
const REST = 5000;

/** In ms, on a quiet machine: a busy one measures twice as much. */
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
  const figures: Record<string, number[]> = {};
  for (let round = 0; round < ROUNDS; round++) {
    for (const [path, place] of Object.entries(PAGES)) {
      // A tab that has shown another page would know most of the code already.
      const tab = await context.newPage();
      // Anew each time: what else runs on this machine changes.
      const rate = Math.max(1, await comparePhone(tab));
      await slowDown(tab, rate);
      // The brake is not exact: what counts is how long the same work takes with it.
      await slowDown(tab, Math.max(1, rate * (await comparePhone(tab))));
      await area.browser.startTracing(tab, { categories: ['toplevel', 'loading'] });
      await tab.goto(path, { waitUntil: 'commit' });
      await waitForText(tab, place);
      await tab.waitForTimeout(REST);
      (figures[path] ??= []).push(readBlockingTime(await area.browser.stopTracing()));
      await tab.close();
    }
  }
  await area.close();
  return Object.entries(figures).map(([path, times]) => ({
    name: `ms in which ${path} leaves a tap waiting while it opens`,
    value: median(times),
    limit: LIMIT,
  }));
}
