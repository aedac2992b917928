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
  const page = await signIn(area, 'elena.marin', { viewport: { width: 390, height: 844 }, serviceWorkers: 'block' });
  const figures: Record<string, number[]> = {};
  for (let round = 0; round < ROUNDS; round++) {
    // Anew each time: what else runs on this machine changes.
    await page.goto('about:blank');
    await slowDown(page, 1);
    const rate = Math.max(1, await comparePhone(page));
    await slowDown(page, rate);
    // The brake is not exact: what counts is how long the same work takes with it.
    await slowDown(page, Math.max(1, rate * (await comparePhone(page))));
    for (const [path, place] of Object.entries(PAGES)) {
      await page.goto('about:blank');
      await area.browser.startTracing(page, { categories: ['toplevel', 'loading'] });
      await page.goto(path, { waitUntil: 'commit' });
      await waitForText(page, place);
      await page.waitForTimeout(REST);
      (figures[path] ??= []).push(readBlockingTime(await area.browser.stopTracing()));
    }
  }
  await area.close();
  return Object.entries(figures).map(([path, times]) => ({
    name: `ms in which ${path} leaves a tap waiting while it opens`,
    value: median(times),
    limit: LIMIT,
  }));
}
