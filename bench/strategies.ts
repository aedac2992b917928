import type { Page } from 'playwright-core';
import { median, openMembersArea, signIn, slowDown, watchThread } from './measure.ts';

const STRATEGIES = 200;
/** In ms: by then the page has done all that the list asks for. */
const REST = 1500;

/** Answers every list of strategies with so many of them, each with a curve of its own. */
const fill = (page: Page) =>
  page.route('**/social-trading/v1/strategies?*', async (route) => {
    const answer = await (await route.fetch()).json();
    const data = Array.from({ length: STRATEGIES }, (_, at) => {
      const like = answer.data[at % answer.data.length];
      return {
        ...like,
        id: `${5000 + at}`,
        name: `${like.name} ${at}`,
        curve: like.curve.map((value: number) => value + at / 10),
      };
    });
    await route.fulfill({ json: { data, meta: { ...answer.meta, total: STRATEGIES } } });
  });

/** A long list of strategies on a slow phone or laptop. */
export default async function strategies() {
  const area = await openMembersArea();
  const page = await signIn(area, 'ivan.invests', { serviceWorkers: 'block' });
  await fill(page);
  await page.getByRole('link', { name: 'Copy trading' }).click();
  const rows = page.locator('st-strategy-table tbody tr:not(.room)');
  await rows.nth(5).waitFor();
  await page.waitForTimeout(REST);
  await slowDown(page, 4);
  const readThread = await watchThread(page);
  const still = await readThread();
  await page.waitForTimeout(REST);
  const idle = (await readThread()) - still;
  const times = [];
  for (const list of ['Low fees', 'Best performers', 'Most invested', 'All strategies', 'Low drawdown']) {
    const before = await readThread();
    // Finding a button by its name would keep the page's thread busy itself.
    await page.evaluate((name) => {
      const buttons = [...document.querySelectorAll<HTMLButtonElement>('st-strategies .lists button')];
      buttons.find(({ textContent }) => textContent?.trim() === name)?.click();
    }, list);
    await page.waitForTimeout(REST);
    times.push((await readThread()) - before - idle);
  }
  const shown = await rows.count();
  await area.close();
  if (shown < 10) throw new Error('The list of strategies looks different now.');
  return [
    { name: `ms to draw ${STRATEGIES} strategies with their curves, on a slow processor`, value: median(times), limit: 100 },
  ];
}
