import { callPage, median, openMembersArea, signIn, slowDown, watchPage } from './measure.ts';

const ROUNDS = 3;
/** Of a market's ticks half concern the rows in view; for others the page never asks. */
const IN_VIEW = 0.5;
/** In ms. */
const SPAN = 8000;
/** In view, as high as on a phone. */
const ROWS = 50;
const ROW_HEIGHT = 64;

/** The same cells in a page without a framework, with the same worker: what any page has to do. */
const bare = (styles: string) => `<!doctype html><meta charset="utf-8"><link rel="stylesheet" href="${styles}">
<style>
  body { margin: 0; font: 400 var(--type-sm) } p { display: grid; grid-template-columns: 1fr 96px 96px; gap: 8px; height: 64px; margin: 0 }
  span { height: 44px; border-radius: 8px; background: var(--background-100); text-align: end } [data-tick=up] { background: #d5f0ec } [data-tick=down] { background: #fce3de }
  b { font-size: 1.28em } i { font-size: 0.8em; vertical-align: 0.42em }
</style>
<script>
  const rows = new Map(), ends = new Map();
  let waits = false;
  const clear = () => {
    waits = false;
    const now = performance.now();
    for (const [cell, end] of ends) {
      if (end > now + 50) { waits = true; setTimeout(clear, end - now); return; }
      delete cell.dataset.tick;
      ends.delete(cell);
    }
  };
  const cell = (row) => {
    const host = row.appendChild(document.createElement('span'));
    const [lead, pips, fraction] = ['', 'b', 'i'].map((tag) => {
      const text = document.createTextNode('');
      (tag ? host.appendChild(document.createElement(tag)) : host).append(text);
      return text;
    });
    let last = 0;
    return (price) => {
      if (price === last) return;
      const text = price.toFixed(5);
      for (const [node, part] of [[lead, text.slice(0, -3)], [pips, text.slice(-3, -1)], [fraction, text.slice(-1)]])
        if (node.data !== part) node.data = part;
      host.dataset.tick = price > last ? 'up' : 'down';
      ends.delete(host);
      ends.set(host, performance.now() + 200);
      if (!waits) { waits = true; setTimeout(clear, 200); }
      last = price;
    };
  };
  const start = (symbols, token) => {
    for (const symbol of symbols) {
      const row = document.body.appendChild(document.createElement('p'));
      const name = row.appendChild(document.createElement('div'));
      name.append(symbol);
      const change = name.appendChild(document.createElement('small')).appendChild(document.createTextNode(''));
      rows.set(symbol, { change, bid: cell(row), ask: cell(row), close: 0 });
    }
    const { port } = new SharedWorker('/ng-mfes/assets/host/worker.js', 'bare');
    port.onmessage = ({ data: { type, payload } }) => {
      if (type === 'ticks-symbols-initial-state') for (const day of payload) rows.get(day.symbol).close = day.previousClose;
      if (type !== 'submit-ticks') return;
      for (const { symbol, bid, ask } of payload) {
        const row = rows.get(symbol), change = ((bid / row.close - 1) * 100).toFixed(2) + '%';
        row.bid(bid);
        row.ask(ask);
        if (row.change.data !== change) row.change.data = change;
      }
    };
    const send = (type, payload) => port.postMessage({ type, payload });
    send('ticks-endpoint', location.origin.replace('http', 'ws') + '/ticks');
    send('state', { isHidden: false });
    send('ticks-auth', token);
    send('ticks-subscribe', { source: 'watchlist', symbols });
  };
</script>
<body>`;

type Figures = Record<'work' | 'frames' | 'growth' | 'slower' | 'storm', number>;
type Round = Record<'ours' | 'bare', Figures>;

/** The watchlist with 50 rows in view against a bare page that writes the same cells. */
export default async function watchlist() {
  const area = await openMembersArea();
  // The application's service worker would fetch the bare page past the route below.
  const options = { viewport: { width: 390, height: ROWS * ROW_HEIGHT }, serviceWorkers: 'block' } as const;
  const page = await signIn(area, 'dana.demo', options);
  const rush = (pace: number) => area.visitor.send('POST', '/stand-in/moods', { body: { ticksPerSecond: pace * IN_VIEW } });
  let token = '';
  page.on('request', (request) => (token = request.headers().authorization?.replace('Bearer ', '') ?? token));
  await page.route('**/bare.html', (route) => route.fulfill({ contentType: 'text/html', body: bare(styles) }));

  let styles = '';
  let symbols: string[] = [];
  const show = {
    ours: async () => {
      await page.goto('/trades');
      // A phone has no pointer that rests on the rows and is looked up with every change.
      await page.getByRole('button', { name: 'Forex' }).press('Enter');
      // To the pixel: prices of one row more would be asked for, and of the next ones along with it.
      const room = await page.locator('app-watchlist .rows').evaluate(({ clientHeight }) => clientHeight);
      const height = (page.viewportSize()?.height ?? 0) + ROWS * ROW_HEIGHT - room;
      await page.setViewportSize({ ...options.viewport, height });
      await page
        .locator('app-market-row')
        .nth(ROWS - 1)
        .waitFor();
      const names = await page.locator('app-market-row .market b').allTextContents();
      symbols = names.slice(0, ROWS).map((name) => name.replace(/[^\w.]/g, ''));
      styles = await page.evaluate(() => document.querySelector<HTMLLinkElement>('link[rel=stylesheet]')?.href ?? '');
    },
    bare: async () => {
      await page.goto('/bare.html');
      await callPage(page, 'start', symbols, token);
    },
  };
  const rounds: Round[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const measure = async (name: keyof typeof show): Promise<Figures> => {
      await rush(2000);
      await show[name]();
      await page.waitForTimeout(5000); // until the browser knows the shapes of the figures
      await slowDown(page, 4);
      const figures = await watchPage(page, SPAN);
      await slowDown(page, 6);
      const slower = (await watchPage(page, SPAN)).frames;
      await slowDown(page, 1);
      await rush(100_000);
      return { ...figures, slower, storm: (await watchPage(page, SPAN)).frames };
    };
    rounds.push({ ours: await measure('ours'), bare: await measure('bare') });
  }
  await area.close();

  const of = (figure: (round: Round) => number) => median(rounds.map(figure));
  const lost = (figure: keyof Figures) => of(({ ours, bare }) => (1 - ours[figure] / bare[figure]) * 100);
  const bareWork = of(({ bare }) => (bare.work / SPAN) * 100).toFixed(0);
  return [
    {
      name: `busy at 2,000 ticks a second, against ${bareWork} % of a bare page`,
      value: of(({ ours, bare }) => ours.work / bare.work),
      limit: 1.5,
    },
    {
      name: `frames lost of the ${of(({ bare }) => bare.frames).toFixed(0)} a second that the bare page shows, in per cent`,
      value: lost('frames'),
      limit: 1,
    },
    { name: 'frames lost on a processor six times slower, in per cent', value: lost('slower'), limit: 1 },
    { name: `growth of the memory in ${SPAN / 1000} s, in MB`, value: of(({ ours }) => ours.growth), limit: 1 },
    { name: 'frames lost at 100,000 ticks a second and full speed, in per cent', value: lost('storm'), limit: 1 },
  ];
}
