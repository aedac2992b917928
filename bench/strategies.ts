import { callPage, openPage, quietQuarter, readSpans } from './measure.ts';

const ROUNDS = 30;
/** Than this machine. Chromium's own brake would add work of its own. */
const SLOWER = 4;

/** A long list of strategies on a slow phone or laptop. */
export default async function strategies() {
  const area = await openPage('strategies');
  const page = await area.browser.newPage({ viewport: { width: 1440, height: 900 } });
  await page.goto(area.address);
  const draw = async (rounds: number) => {
    for (let round = 0; round < rounds; round++) {
      await callPage(page, 'clear');
      await callPage(page, 'draw');
    }
  };
  await draw(ROUNDS);
  await area.browser.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] });
  await draw(ROUNDS);
  const times = readSpans(await area.browser.stopTracing(), 'answered', 'drawn');
  const curves = await page.locator('st-small-curve:visible').count();
  await area.close();
  if (curves < 8) throw new Error('The list of strategies looks different now.');
  return [
    { name: 'ms to draw 200 strategies with their curves, on a slow processor', value: quietQuarter(times) * SLOWER, limit: 100 },
  ];
}
