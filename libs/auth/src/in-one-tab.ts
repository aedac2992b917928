/** Runs a task when no other tab of this browser runs its own. */
export const inOneTab = <T>(name: string, task: () => Promise<T>): Promise<T> =>
  // Browsers without locks are old, and pages outside a secure context have none.
  navigator.locks ? navigator.locks.request(name, task) : task();
