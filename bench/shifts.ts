import type { Page } from 'playwright-core';
import { FAST_4G, type Row, openMembersArea, signIn } from './measure.ts';

const SIZES = {
  phone: { viewport: { width: 390, height: 844 }, isMobile: true, hasTouch: true },
  desktop: { viewport: { width: 1440, height: 900 } },
};
/** In ms: loading is not what we measure here, and the machine may be busy. */
const LONGEST_LOAD = 60_000;
/** In ms, after a page has appeared: what is loaded last has come. */
const REST = 5000;
/** They mostly wait for answers. A slowed-down page would keep two cores busy all the time, and starve the others. */
const PAGES_AT_ONCE = 12;

/** Home asks something else of each of these clients. */
const CLIENTS: Record<string, Record<string, string>> = {
  'elena.marin': {
    Home: '/member',
    Trade: '/trades',
    'A market': '/trades/EURUSD',
    Positions: '/trades/positions',
    Explore: '/explore',
    Funding: '/payment/deposit',
    Assistant: '/ai-chat',
    'Loyalty programme': '/member/loyalty_status',
    More: '/more',
    Profile: '/member/profile',
    Webinars: '/webinars',
    Offers: '/promotions',
    Competitions: '/competitions',
    'A competition': '/competitions/11',
    'Trading in a competition': '/competitions/11/trade',
  },
  'ivan.invests': {
    Strategies: '/copy-trading/strategies',
    'A strategy': '/copy-trading/strategies/northwind',
    Copies: '/copy-trading/portfolio',
    'A copy': '/copy-trading/portfolio/1',
    'Manager area': '/copy-trading/manager-area',
  },
  'dana.demo': { 'Home, with steps to take': '/member' },
  'mia.mandatory': { 'Home, with questions to answer': '/member' },
};

interface Shift {
  value: number;
  moved: string;
}
type WatchedWindow = typeof globalThis & { shifts: Shift[] };

/** Runs in the page: notes each time that what was already seen moves by itself, as browsers count it. */
function watchShifts(): void {
  const shifts: Shift[] = [];
  Object.assign(globalThis, { shifts });
  new PerformanceObserver((list) => {
    for (const { value, sources } of list.getEntries() as unknown as { value: number; sources: { node?: Element }[] }[])
      shifts.push({ value, moved: sources.flatMap(({ node }) => node?.localName ?? []).join(', ') });
  }).observe({ type: 'layout-shift' });
}

async function shiftsOf(page: Page, path: string): Promise<Shift[]> {
  await page.goto(path, { waitUntil: 'commit' });
  await page.locator('main > router-outlet + *').waitFor({ state: 'attached' }); // on a phone, an instrument hides it
  await page.waitForTimeout(REST);
  return page.evaluate(() => (globalThis as WatchedWindow).shifts);
}

const sumOf = (shifts: readonly Shift[]) => shifts.reduce((sum, { value }) => sum + value, 0);

/** Whether the pages stand still from their first paint on, with a phone's delays: what comes late is what moves them. */
export default async function shifts() {
  const area = await openMembersArea();
  const visits = [];
  for (const [size, device] of Object.entries(SIZES)) {
    for (const [client, pages] of Object.entries(CLIENTS)) {
      const context = (await signIn(area, client, { serviceWorkers: 'block', ...device })).context();
      const options = { ...device, storageState: await context.storageState() };
      await context.close();
      visits.push(...Object.entries(pages).map(([name, path]) => ({ name: `${name} (${size})`, path, options })));
    }
  }
  // The server makes the delay: on the slow line that Chromium itself offers, downloads have stopped halfway for good.
  await area.visitor.send('POST', '/stand-in/moods', { body: { path: '/', delay: FAST_4G.latency } });

  const rows: Row[] = [];
  const left = [...visits.entries()];
  const walk = async () => {
    for (let next = left.shift(); next; next = left.shift()) {
      const [at, { name, path, options }] = next;
      const page = await area.browser.newPage({ baseURL: area.address, serviceWorkers: 'block', ...options });
      page.setDefaultTimeout(LONGEST_LOAD);
      await page.addInitScript(watchShifts);
      // With an empty cache, then with a full one.
      const both = [await shiftsOf(page, path), await shiftsOf(page, path)];
      await page.close();
      const [largest] = both.flat().sort((one, other) => other.value - one.value);
      rows[at] = { name: largest?.moved ? `${name}: ${largest.moved}` : name, value: Math.max(...both.map(sumOf)), limit: 0.05 };
    }
  };
  await Promise.all(Array.from({ length: PAGES_AT_ONCE }, walk));
  await area.close();
  return rows;
}
