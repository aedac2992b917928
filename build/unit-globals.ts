import { MessageChannel } from 'node:worker_threads';
import { afterAll } from 'vitest';

/** What browsers have and the unit tests' page in Node lacks. */
Object.assign(globalThis, { MessageChannel });

// Services that live as long as the page still wait for something when a file is done, and would reach into the next one.
const { setInterval, setTimeout } = globalThis;
const timers: NodeJS.Timeout[] = [];
const note = (timer: NodeJS.Timeout) => {
  timers.push(timer);
  return timer;
};
Object.assign(globalThis, {
  setInterval: (...options: Parameters<typeof setInterval>) => note(setInterval(...options)),
  setTimeout: (...options: Parameters<typeof setTimeout>) => note(setTimeout(...options)),
});
afterAll(() => {
  timers.forEach(clearTimeout);
  Object.assign(globalThis, { setInterval, setTimeout });
});
