import { callPage, openPage, watchPage } from './measure.ts';

/** Messages of the live socket in a second, each with everybody's place. */
const PER_SECOND = 20;
/** In ms. */
const SPAN = 4000;

/** A leaderboard of 100 rows that moves. */
export default async function competitions() {
  const area = await openPage('competitions');
  const page = await area.browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(area.address);
  await page.locator('li').nth(99).waitFor();
  const still = await watchPage(page, SPAN);
  const [, busy] = await Promise.all([callPage(page, 'rush', PER_SECOND, SPAN + 1000), watchPage(page, SPAN)]);
  await area.close();
  return [
    {
      name: `ms of work for each of ${PER_SECOND} messages a second about 100 places`,
      value: (busy.work - still.work) / (PER_SECOND * (SPAN / 1000)),
      limit: 16,
    },
  ];
}
