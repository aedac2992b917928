/** In ms. A tab that the phone has put to sleep keeps its lock: nobody waits for it for ever. */
const LONGEST_WAIT = 15_000;

/** Runs a task when no other tab of this browser runs its own. */
export async function inOneTab<T>(name: string, task: () => Promise<T>): Promise<T> {
  // Browsers without locks are old, and pages outside a secure context have none.
  if (!navigator.locks) return task();
  const wait = new AbortController();
  const timer = setTimeout(() => wait.abort(), LONGEST_WAIT);
  const begin = () => {
    clearTimeout(timer);
    return task();
  };
  try {
    return await navigator.locks.request(name, { signal: wait.signal }, begin);
  } catch (error) {
    if (wait.signal.aborted) return task();
    throw error;
  }
}
