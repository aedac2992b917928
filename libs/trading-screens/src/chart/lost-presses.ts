/** In ms. */
const DOUBLE_PRESS = 500;

/**
 * The chart library takes two presses within half a second for a double click, however far apart they are, and ignores the
 * second. Clients who draw fast mean both, so we repeat it.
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
    // For a real double click, `detail` is 2.
    if (event.detail > 1 || !isDrawing()) return;
    for (const type of ['mousedown', 'mouseup']) event.target?.dispatchEvent(new MouseEvent(type, event));
    presses = 1;
  });
}
