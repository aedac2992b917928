/** In ms, from the first touch on. */
const LONGEST_GESTURE = 2000;

/** Two taps, each with two fingers, and nothing besides. No timer runs while nobody touches the screen. */
export function onTesterGesture(answer: () => void): void {
  let fingers: number[] = [];
  const judge = (): void => {
    if (fingers.join() === '2,2') answer();
    fingers = [];
  };
  const count = ({ touches }: TouchEvent): void => {
    if (!fingers.length) setTimeout(judge, LONGEST_GESTURE);
    fingers.push(touches.length);
  };
  document.addEventListener('touchstart', count, { passive: true, capture: true });
}
