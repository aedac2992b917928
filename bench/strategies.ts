import { callPage, median, openPage, readTasks } from './measure.ts';

const ROUNDS = 9;
/** Than this machine. Chromium's own brake would add work of its own. */
const SLOWER = 4;

/** A long list of strategies on a slow phone or laptop, as it appears for the first time: most of the code runs once. */
export default async function strategies() {
  const area = await openPage('strategies');
  const longest: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    // Another context has another process, which knows nothing of the code yet.
    const context = await area.browser.newContext({ viewport: { width: 1440, height: 900 } });
    const page = await context.newPage();
    await page.goto(area.address);
    await callPage(page, 'settle');
    await area.browser.startTracing(page, { categories: ['toplevel'] });
    await callPage(page, 'draw');
    await page.locator('st-small-curve').nth(7).waitFor();
    await callPage(page, 'settle');
    longest.push(Math.max(...readTasks(await area.browser.stopTracing())));
    await context.close();
  }
  await area.close();
  return [
    {
      name: 'ms in which 200 strategies, appearing for the first time, leave a tap waiting on a slow processor',
      value: median(longest) * SLOWER,
      limit: 200,
    },
  ];
}
