import { median, openPage } from './measure.ts';

const ROUNDS = 15;

/** A page of 200 controls against the same page of native inputs, and typing in the search of a long dropdown. */
export default async function controls() {
  const area = await openPage('controls');
  const page = await area.browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(area.address);
  const rounds = { controls: [], natives: [] };
  for (let round = 0; round < ROUNDS; round++) {
    for (const name in rounds) rounds[name].push(await page.evaluate((name) => globalThis.render(name), name));
  }

  await page.evaluate(() => globalThis.showMarkets());
  await page.getByRole('combobox', { name: 'Market' }).click();
  await page.getByRole('combobox', { name: 'Search' }).click();
  for (const key of ['1', '9', '9', 'Backspace', 'Backspace', 'Backspace', '2', '0', '0', '0']) {
    await page.keyboard.press(key);
    await page.waitForTimeout(200);
  }
  const answers = await page.evaluate(() => globalThis.answers);
  await area.close();

  const share = rounds.controls.map(({ took }, at) => took / rounds.natives[at].took);
  const ms = median(rounds.controls.map(({ took }) => took)).toFixed(0);
  return [
    { name: `time of 200 controls (${ms} ms), against native inputs`, value: median(share), limit: 5 },
    {
      name: `ms from a key to the options that it leaves of 2,000, for ${answers.length} keys`,
      value: median(answers),
      limit: 50,
    },
  ];
}
