/** In ms: the pause between two turns, and the length of one, where the browser does not tell when it is idle. */
const [PAUSE, TURN] = [50, 4];

type Work = (deadline: Pick<IdleDeadline, 'timeRemaining'>) => void;

const whenIdle = (work: Work): void => {
  if (typeof requestIdleCallback === 'function') return void requestIdleCallback(work);
  setTimeout(() => {
    const end = performance.now() + TURN;
    work({ timeRemaining: () => end - performance.now() });
  }, PAUSE);
};

/** Repeats a small step while it reports that there is more to do, and only while the page is idle. */
export function inIdleTime(step: () => boolean): void {
  whenIdle((deadline) => {
    let isMore = true;
    while (isMore && deadline.timeRemaining() > 0) isMore = step();
    if (isMore) inIdleTime(step);
  });
}
