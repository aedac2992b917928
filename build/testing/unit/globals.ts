import { MessageChannel } from 'node:worker_threads';
import { afterAll, expect, vi } from 'vitest';

// All files of a process share the modules. One that needs them as they are at the start gets its own.
if (expect.getState().testPath?.endsWith('.alone.spec.ts')) {
  vi.resetModules();
  afterAll(() => void vi.resetModules());
}

// What the file before has stored, and a field that it has left with the focus.
localStorage.clear();
sessionStorage.clear();
if (document.activeElement instanceof HTMLElement) document.activeElement.blur();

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

type Listener = [type: string, listener: EventListenerOrEventListenerObject, options?: boolean | AddEventListenerOptions];
const places = [window, document].map((target) => ({ target, listen: target.addEventListener, listeners: [] as Listener[] }));
for (const { target, listen, listeners } of places)
  target.addEventListener = (...listener: Listener) => {
    listeners.push(listener);
    listen.apply(target, listener);
  };

afterAll(() => {
  timers.forEach(clearTimeout);
  Object.assign(globalThis, { setInterval, setTimeout });
  for (const { target, listen, listeners } of places) {
    for (const listener of listeners) target.removeEventListener(...listener);
    target.addEventListener = listen;
  }
});
