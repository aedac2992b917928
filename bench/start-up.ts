import { FIGURES, median, openMembersArea, signIn } from './measure.ts';

const ROUNDS = 5;
/** In ms, how long the gateway takes for each answer: what grows from one to the other is the round trips and nothing else. */
const [SHORT, LONG] = [200, 1200];

/** How often a client with a stored session waits for the gateway, one time after another, until the home page shows their money. */
export default async function startUp() {
  const area = await openMembersArea();
  const page = await signIn(area, 'elena.marin');
  const times: Record<number, number[]> = { [SHORT]: [], [LONG]: [] };
  for (let round = 0; round < ROUNDS; round++) {
    for (const delay of [SHORT, LONG]) {
      await area.visitor.send('POST', '/stand-in/moods', { body: { path: '/pubapi/', delay } });
      await page.goto('/', { waitUntil: 'commit' });
      const shown = await page.waitForFunction(
        (figures: string) => /\d/.test(document.querySelector(figures)?.textContent ?? '') && performance.now(),
        FIGURES,
      );
      times[delay].push(Number(await shown.jsonValue()));
    }
  }
  await area.close();
  const [short, long] = [median(times[SHORT]), median(times[LONG])];
  return [
    {
      name: `round trips before the figures, there after ${short.toFixed(0)} ms with ${SHORT} ms each`,
      value: Math.round((long - short) / (LONG - SHORT)),
      limit: 2,
    },
  ];
}
