import type { Page } from 'playwright-core';

/** What the page knows of its controls; times in ms of its own clock. */
interface Places {
  /** When the first control could be pressed, and the last one that has come since. */
  first?: number;
  last: number;
  findMoved: () => string[];
  startAnew: () => void;
}
type WatchedWindow = typeof globalThis & { places: Places };

/** Runs in the page: notes where each control is when it can first be pressed, and names those that have moved since. */
export function watchPlaces(): void {
  const controls = 'button, a[href], input, select, textarea';
  /** Ranks change places as the market moves, and stand still only below a pointer. */
  const live = '[st-leaderboard-row] *';
  const seen = new Map<Element, { name: string; before: DOMRect }>();
  /** In px: no press misses for so little. */
  const SLACK = 8;
  /** In ms: nobody aims faster at what has just come, or has just been moved into view. */
  const TIME_TO_AIM = 100;
  const coming = new Map<Element, { before: DOMRect; since: number }>();
  const stands = (control: Element, box: DOMRect): boolean => {
    const known = coming.get(control);
    if (known && known.before.left === box.left && known.before.top === box.top)
      return performance.now() - known.since >= TIME_TO_AIM;
    coming.set(control, { before: box, since: performance.now() });
    return false;
  };
  const nameOf = (control: Element): string => {
    const { labels } = control as HTMLInputElement;
    const words = [
      control.getAttribute('aria-label'),
      labels?.[0]?.textContent,
      control.textContent,
      control.getAttribute('title'),
    ];
    return (words.find((each) => each?.trim()) ?? '').trim().replace(/\s+/g, ' ').slice(0, 40);
  };
  /** Hidden radio buttons and boxes are pressed by the words beside them. */
  const surfaceOf = (control: Element): Element =>
    (control.matches('[type=radio], [type=checkbox]') && control.closest('label')) || control;
  const middle = (start: number, size: number) => start + size / 2;
  /** In px: how far the nearest of its edges and its middle has gone, so that a growing figure moves nothing. */
  const shift = (start: number, size: number, nowStart: number, nowSize: number) =>
    [nowStart - start, nowStart + nowSize - start - size, middle(nowStart, nowSize) - middle(start, size)].sort(
      (one, other) => Math.abs(one) - Math.abs(other),
    )[0];
  const canBePressed = (control: Element, box: DOMRect): boolean => {
    if (!box.width || !box.height) return false;
    const hit = document.elementFromPoint(middle(box.left, box.width), middle(box.top, box.height));
    return control.contains(hit);
  };
  /** The control, or the one that has been drawn in its place. */
  const findNow = (control: Element, name: string): Element | undefined => {
    if (control.isConnected) return control;
    const same = [...document.querySelectorAll(controls)].filter((each) => nameOf(each) === name);
    return same.length === 1 ? same[0] : undefined;
  };
  const places: Places = {
    last: 0,
    startAnew: () => {
      seen.clear();
      places.first = undefined;
    },
    findMoved: () =>
      [...seen].flatMap(([control, { name, before }]) => {
        const now = findNow(control, name)?.getBoundingClientRect();
        if (!now?.width) return [];
        const [right, down] = [
          shift(before.left, before.width, now.left, now.width),
          shift(before.top, before.height, now.top, now.height),
        ].map(Math.round);
        return Math.max(Math.abs(right), Math.abs(down)) > SLACK ? [`"${name}" moved by ${right}, ${down} px`] : [];
      }),
  };
  const look = () => {
    for (const each of document.querySelectorAll(controls)) {
      const control = surfaceOf(each);
      if (seen.has(control) || each.matches(`:disabled, [inert] *, ${live}`)) continue;
      const before = control.getBoundingClientRect();
      // Nobody presses what has no words yet.
      const name = canBePressed(control, before) && nameOf(control);
      if (!name || !stands(control, before)) continue;
      seen.set(control, { name, before });
      places.last = performance.now();
      places.first ??= places.last;
    }
    setTimeout(look, TIME_TO_AIM / 2); // asking for every frame would keep the browser drawing
  };
  look();
  Object.assign(globalThis, { places });
}

/** For a page that has opened within another one, whose controls may still have been seen. */
export function forgetPlaces(page: Page): Promise<void> {
  return page.evaluate(() => (globalThis as WatchedWindow).places.startAnew());
}

export async function waitForControls(page: Page): Promise<void> {
  await page.waitForFunction(() => !!(globalThis as WatchedWindow).places.first);
}

/** Waits until five seconds have passed since the first control came and nothing more comes, and names those that have moved. */
export async function findMoved(page: Page): Promise<string[]> {
  await page.waitForFunction(
    () => {
      const { first, last } = (globalThis as WatchedWindow).places;
      const now = performance.now();
      return !!first && now - first > 5000 && (now - last > 1500 || now - first > 15_000);
    },
    undefined,
    { polling: 250 },
  );
  return page.evaluate(() => (globalThis as WatchedWindow).places.findMoved());
}
