import type { BrowserContext } from 'playwright-core';
import { FAST_4G, type Row, openMembersArea, signIn, slowDown } from './measure.ts';

const SIZES = { phone: { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true }, desktop: {} };
/** In ms: it is no measure here, and the machine may be busy. */
const LONGEST_LOAD = 120_000;
/** In ms, after a page has appeared: what is loaded last has come. */
const REST = 6000;

/** Home asks something else of each of these clients. */
const CLIENTS: Record<string, Record<string, string>> = {
  'elena.marin': {
    Home: '/member',
    Trade: '/trades',
    Positions: '/trades/positions',
    Explore: '/explore',
    Funding: '/payment/deposit',
    Assistant: '/ai-chat',
    'Loyalty programme': '/member/loyalty_status',
    More: '/more',
    Profile: '/member/profile',
    Webinars: '/webinars',
    Offers: '/promotions',
  },
  'dana.demo': { 'Home, with steps to take': '/member' },
  'mia.mandatory': { 'Home, with questions to answer': '/member' },
};

/** By how much what was already seen has moved by itself, as browsers count it. */
async function shiftOf(context: BrowserContext, path: string, isFirstVisit: boolean) {
  const page = await context.newPage();
  await slowDown(page, 4);
  const line = await context.newCDPSession(page);
  await line.send('Network.enable');
  await line.send('Network.emulateNetworkConditions', FAST_4G);
  if (isFirstVisit) await line.send('Network.clearBrowserCache');
  page.setDefaultTimeout(LONGEST_LOAD);
  await page.goto(path, { waitUntil: 'commit' });
  await page.locator('main > router-outlet + *').waitFor();
  await page.waitForTimeout(REST);
  const shift = await page.evaluate(
    () =>
      new Promise<number>((resolve) => {
        const add = (list: PerformanceObserverEntryList) =>
          resolve((list.getEntries() as (PerformanceEntry & { value: number })[]).reduce((sum, { value }) => sum + value, 0));
        new PerformanceObserver(add).observe({ type: 'layout-shift', buffered: true });
        setTimeout(() => resolve(0), 500); // nothing has moved
      }),
  );
  await page.close();
  return shift;
}

/** Whether the pages stand still from their first paint on: over a phone's line, on a processor four times as slow. */
export default async function shifts() {
  const area = await openMembersArea();
  const rows: Row[] = [];
  const visit = async (client: string, size: keyof typeof SIZES) => {
    const first = await signIn(area, client, { serviceWorkers: 'block', ...SIZES[size] });
    for (const [name, path] of Object.entries(CLIENTS[client])) {
      const values = [await shiftOf(first.context(), path, true), await shiftOf(first.context(), path, false)];
      rows.push({ name: `${name} (${size})`, value: Math.max(...values), limit: 0.05 });
    }
    await first.context().close();
  };
  // More pages at a time would only wait for each other.
  for (const size of ['phone', 'desktop'] as const) await Promise.all(Object.keys(CLIENTS).map((client) => visit(client, size)));
  await area.close();
  return rows;
}
