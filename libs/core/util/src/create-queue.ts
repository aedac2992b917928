/**
 * Makes a function that runs this page's tasks one after the other, also after one that failed:
 * `private readonly inTurn = createQueue()`.
 */
export function createQueue(): <End>(task: () => Promise<End>) => Promise<End> {
  let last: Promise<unknown> = Promise.resolve();
  return (task) => {
    const ended = last.then(task);
    last = ended.catch(() => undefined);
    return ended;
  };
}
