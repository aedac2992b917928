import { callPage, median, openPage, watchThread } from './measure.ts';

const ROUNDS = 40;

/** What a client waits for when they choose a year of their coins' history. */
export default async function coinHistory() {
  const area = await openPage('coin-history');
  const page = await area.browser.newPage({ viewport: { width: 1440, height: 900 } });
  await page.goto(area.address);
  const readWork = await watchThread(page);
  const times: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const before = await readWork();
    await callPage(page, 'draw');
    times.push((await readWork()) - before);
  }
  await area.close();
  return [{ name: 'ms of work to draw a year of coins', value: median(times), limit: 16 }];
}
