/**
 * Lets the browser answer taps before the work goes on: a phone takes half a second for what it would do in one go. By a
 * message, since timers that follow one another wait 4 ms each, and a second in a tab that is out of sight.
 */
export const nextTask = (): Promise<void> =>
  new Promise((resolve) => {
    const { port1, port2 } = new MessageChannel();
    port1.onmessage = () => {
      port1.close();
      resolve();
    };
    port2.postMessage(undefined);
  });

/** In ms: a page that is never idle goes on all the same. */
const LONGEST_WAIT = 200;

/** Lets everything else go first: messages, timers and frames. Safari has no word for it, and takes it for the next task. */
export const whenFree = (): Promise<void> =>
  'scheduler' in globalThis
    ? new Promise((resolve) => {
        void scheduler.postTask(() => resolve(), { priority: 'background' });
        setTimeout(resolve, LONGEST_WAIT);
      })
    : nextTask();
