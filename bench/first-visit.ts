import { type Row, FAST_4G, comparePhoneForLong, median, openMembersArea, signIn, slowDown, waitForText } from './measure.ts';
import { serveOverHttp2 } from './tools/http2.ts';

const ROUNDS = 5;

/** Each page with what clients open it for; the first is the peer. */
const PAGES = {
  '/trades/EURUSD': 'app-order-buttons button',
  '/payment/deposit': 'fun-methods li a',
  '/copy-trading': 'st-strategy-table wv-percent',
  '/competitions': 'st-competition-card',
  '/research': 'main h1',
};
const [PEER, ...APPLICATIONS] = Object.keys(PAGES) as (keyof typeof PAGES)[];

/** How long a phone takes to open a feature application with an empty cache, beside the Trade page, which comes with the shell. */
export default async function firstVisit(): Promise<Row[]> {
  const area = await openMembersArea();
  const { address, close } = await serveOverHttp2(area.address);
  const options = { viewport: { width: 390, height: 844 }, serviceWorkers: 'block', ignoreHTTPSErrors: true } as const;
  const first = await signIn({ ...area, address }, 'ivan.invests', options);
  const storageState = await first.context().storageState();
  const slower = Math.max(1, await comparePhoneForLong(first));
  await first.context().close();

  const times: Record<string, number[]> = {};
  for (let round = 0; round < ROUNDS; round++) {
    for (const [path, place] of Object.entries(PAGES)) {
      const context = await area.browser.newContext({ ...options, baseURL: address, storageState });
      const page = await context.newPage();
      const line = await context.newCDPSession(page);
      await line.send('Network.enable');
      await line.send('Network.emulateNetworkConditions', FAST_4G);
      await slowDown(page, slower);
      await page.goto(path, { waitUntil: 'commit' });
      await waitForText(page, place);
      (times[path] ??= []).push(await page.evaluate(() => performance.now()));
      await context.close();
    }
  }
  close();
  await area.close();
  const of = (path: string) => median(times[path]);
  return APPLICATIONS.map((path) => ({
    name: `${path} for the first time: ${of(path).toFixed(0)} ms, against ${of(PEER).toFixed(0)} ms of ${PEER}`,
    value: of(path) / of(PEER),
    limit: 2,
  }));
}
