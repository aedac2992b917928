import { globSync, mkdirSync, rmSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename } from 'node:path';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';

// Runs all journeys, several at a time: see `e2e/lane.ts`.

/** The longest first: begun last, they would keep everybody waiting for them alone. */
const LONG = [
  'second-press',
  'trading',
  'hands',
  'deployment',
  'funding',
  'copying',
  'by-finger',
  'gallery',
  'unjoined',
  'competitions',
  'entry',
  'weight',
  'session',
  'portfolio',
  'measurement',
  'changed-elsewhere',
  'assistant',
  'typed',
  'wallet',
  'accounts',
  'home',
  'phone',
  'loyalty',
];

/** Each file keeps more than one processor busy: with one for each, all of them only take longer. */
const LANES = Math.max(1, Math.round(availableParallelism() * 0.85));

/**
 * Journeys press what sends money too early some 140 times in all, and up to three times as often where the machine is fast. Pages
 * that swallowed early presses on anything would come to 800 at least, and clients would have to press "Continue" twice.
 */
const MOST_SWALLOWED = 600;

const turnOf = (file: string) => {
  const turn = LONG.indexOf(basename(file, '.test.ts'));
  return turn < 0 ? LONG.length : turn;
};
const files = globSync('e2e/**/*.test.ts').sort((one, other) => turnOf(one) - turnOf(other));
const taken = '.cache/journeys';
rmSync(taken, { recursive: true, force: true });
mkdirSync(taken, { recursive: true });
Object.assign(process.env, { JOURNEYS: files.join(' '), TAKEN_JOURNEYS: taken });
let swallowed = 0;
run({ files: Array.from({ length: LANES }, () => 'e2e/lane.ts'), concurrency: LANES })
  .on('test:fail', () => (process.exitCode = 1))
  .on('test:stdout', ({ message }) => (swallowed += Number(/swallowed, and that were repeated: (\d+)/.exec(message)?.[1] ?? 0)))
  .compose(spec)
  .pipe(process.stdout);
process.on('exit', () => {
  const areMany = swallowed > MOST_SWALLOWED;
  console.log(`${areMany ? 'Too many presses' : 'Presses'} that pages swallowed: ${swallowed}, of ${MOST_SWALLOWED} at most`);
  if (areMany) process.exitCode = 1;
});
