/** Answers a function that drops a task while the one before it is under way, as after a double press. */
export function oneAtATime(): (task: () => Promise<unknown>) => Promise<void> {
  let isRunning = false;
  return async (task) => {
    if (isRunning) return;
    isRunning = true;
    await task().finally(() => (isRunning = false));
  };
}
