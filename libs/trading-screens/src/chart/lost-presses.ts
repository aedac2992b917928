/** In ms. */
const DOUBLE_PRESS = 500;

/**
 * The chart library takes two presses within half a second for a double one, however far apart they are, and loses the
 * second. Someone drawing fast means both, so that press is repeated.
 */
export function repeatLostPresses(surface: HTMLElement, isDrawing: () => boolean): void {
  let began = -Infinity;
  let presses = 0;
  surface.addEventListener(
    'mousedown',
    ({ timeStamp }) => {
      if (timeStamp - began < DOUBLE_PRESS) return;
      began = timeStamp;
      presses = 0;
    },
    true,
  );
  surface.addEventListener('click', (event) => {
    presses++;
    if (presses < 2 || event.timeStamp - began >= DOUBLE_PRESS) return;
    began = -Infinity;
    // A true double press has 2 as its detail.
    if (event.detail > 1 || !isDrawing()) return;
    for (const type of ['mousedown', 'mouseup']) event.target?.dispatchEvent(new MouseEvent(type, event));
    presses = 1;
  });
}
