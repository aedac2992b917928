const { setTimeout: reallyWait } = globalThis;

/** Lets so many ms pass on the fake clock. Notes of orders are sealed in real time, and must not fall behind. */
export async function passTime(duration: number): Promise<void> {
  await vi.advanceTimersByTimeAsync(duration);
  await new Promise((resolve) => reallyWait(resolve, 2));
}
