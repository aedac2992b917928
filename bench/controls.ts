import { callPage, median, openPage } from './measure.ts';

const ROUNDS = 15;

/** A page of 200 controls against the same page of native inputs, and typing in the search of a long dropdown. */
export default async function controls() {
  const area = await openPage('controls');
  const page = await area.browser.newPage({ viewport: { width: 1280, height: 900 } });
  await page.goto(area.address);
  const rounds: { controls: number; natives: number }[] = [];
  const render = async (name: string) => (await callPage<{ took: number }>(page, 'render', name)).took;
  for (let round = 0; round < ROUNDS; round++)
    rounds.push({ controls: await render('controls'), natives: await render('natives') });

  await callPage(page, 'showMarkets');
  await page.getByRole('combobox', { name: 'Market' }).click();
  await page.getByRole('combobox', { name: 'Search' }).click();
  for (const key of ['1', '9', '9', 'Backspace', 'Backspace', 'Backspace', '2', '0', '0', '0']) {
    await page.keyboard.press(key);
    await page.waitForTimeout(200);
  }
  const answers = await page.evaluate<number[]>('answers');
  await area.close();

  const share = rounds.map(({ controls, natives }) => controls / natives);
  const ms = median(rounds.map(({ controls }) => controls)).toFixed(0);
  return [
    { name: `time of 200 controls (${ms} ms), against native inputs`, value: median(share), limit: 5 },
    {
      name: `ms from a key to the options that it leaves of 2,000, for ${answers.length} keys`,
      value: median(answers),
      limit: 50,
    },
  ];
}
