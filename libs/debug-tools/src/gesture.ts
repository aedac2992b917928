/** In ms, from the first touch on. */
const LONGEST_GESTURE = 2000;

/** Two taps, each with two fingers, and nothing besides. No timer runs while nobody touches the screen. */
export function onTesterGesture(answer: () => void): void {
  /** How many fingers each tap had. Browsers tell of them one after the other, even if they land together. */
  let taps: number[] = [];
  let isTouched = false;
  const judge = (): void => {
    if (taps.join() === '2,2') answer();
    taps = [];
  };
  const options = { passive: true, capture: true };
  document.addEventListener(
    'touchstart',
    ({ touches }) => {
      if (!taps.length) setTimeout(judge, LONGEST_GESTURE);
      // One finger alone begins a tap, even if the last one ended on an element that has gone.
      if (isTouched && touches.length > 1) taps.pop();
      taps.push(touches.length);
      isTouched = true;
    },
    options,
  );
  const release = ({ touches }: TouchEvent): void => {
    isTouched = touches.length > 0;
  };
  document.addEventListener('touchend', release, options);
  document.addEventListener('touchcancel', release, options);
}
