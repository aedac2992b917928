/** Returns a function that ignores a task while the previous one is running, as after a double press. */
export function oneAtATime(): (task: () => Promise<unknown>) => Promise<void> {
  let isRunning = false;
  return async (task) => {
    if (isRunning) return;
    isRunning = true;
    await task().finally(() => (isRunning = false));
  };
}
