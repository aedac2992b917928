/** In ms: some browsers show the next tab what this one has stored only a little later. */
const TIME_TO_SEE = 50;

interface Turn {
  /** Tells it from other tasks. */
  name: string;
  /**
   * In ms, longer than the task takes: a tab that the phone has put to sleep keeps its turn. Without it, a task waits however
   * long that takes, as it must where two at once would cost money.
   */
  longestWait?: number;
}

/** Runs a task when no other tab of this browser runs its own. */
export async function inOneTab<T>({ name, longestWait }: Turn, task: () => Promise<T>): Promise<T> {
  // Old browsers have no locks, and neither do pages outside a secure context.
  if (!navigator.locks) return task();
  const wait = new AbortController();
  const timer = longestWait === undefined ? undefined : setTimeout(() => wait.abort(), longestWait);
  return new Promise<T>((resolve, reject) => {
    const begin = async () => {
      clearTimeout(timer);
      const done = task();
      resolve(done);
      await done.catch(() => undefined);
      await new Promise((isSeen) => setTimeout(isSeen, TIME_TO_SEE));
    };
    navigator.locks
      .request(name, { signal: wait.signal }, begin)
      .catch((error) => (wait.signal.aborted ? resolve(task()) : reject(error)));
  });
}
