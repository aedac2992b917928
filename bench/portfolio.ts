import { FRAME, callPage, median, openPage, watchPage, watchThread } from './measure.ts';

/** Of each of the 50 prices, in a second. */
const TICKS = 10;
/** In ms. */
const SPAN = 4000;

/** A table of 5,000 rows, and the 50 positions of a portfolio whose prices move. */
export default async function portfolio() {
  const area = await openPage('portfolio');
  const page = await area.browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(area.address);
  await page.locator('#investors tbody tr').nth(10).waitFor();
  const rows = await page.locator('#investors tbody tr').count();
  const readThread = await watchThread(page);
  const sorts: number[] = [];
  for (let round = 0; round < 8; round++) {
    const began = await readThread();
    await callPage(page, 'sort', round % 4 < 2 ? 'Investor' : 'Profit');
    sorts.push((await readThread()) - began);
  }

  // Only rows in view exist, and all fifty are to move.
  await page.setViewportSize({ width: 1280, height: 3800 });
  await page.locator('#positions wv-price').nth(49).waitFor();
  const still = await watchPage(page, SPAN);
  const [{ figures, others }, busy] = await Promise.all([
    callPage<{ figures: number; others: number }>(page, 'rush', TICKS, SPAN + 1000),
    watchPage(page, SPAN),
  ]);
  await area.close();
  return [
    { name: 'rows in the page, of 5,000', value: rows, limit: 60 },
    { name: 'ms of work to sort 5,000 rows, and to show them', value: median(sorts), limit: 50 },
    {
      name: `ms of work for each frame while 50 prices move ${TICKS} times a second`,
      value: (busy.work - still.work) / (busy.frames * (SPAN / 1000)),
      limit: FRAME,
    },
    { name: 'prices and profits that were redrawn', value: figures, limit: 100, atLeast: true },
    { name: 'changes of the page beside those prices and profits', value: others, limit: 0 },
  ];
}
