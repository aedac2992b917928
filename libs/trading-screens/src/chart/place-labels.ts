/** In px. */
const START = 12;
const HEIGHT = 22;

export interface LabelPlace {
  /** In px. */
  start: number;
  /** In px: where its line begins, which must not strike through other labels. */
  lineStart: number;
  /** Whether there is room for it. */
  isShown: boolean;
}

/**
 * Where the labels of lines begin: next to those of nearby lines, as long as there is room.
 * @param lines Their places in px from the top.
 * @param room In px: beyond it no label begins.
 */
export function placeLabels(lines: readonly number[], widthOf: (at: number) => number, room: number): LabelPlace[] {
  const placed: { line: number; end: number }[] = [];
  return lines.map((line, at) => {
    const nearby = placed.filter((each) => Math.abs(each.line - line) < HEIGHT);
    const start = Math.max(START, ...nearby.map(({ end }) => end));
    const isShown = start <= Math.max(START, room);
    if (isShown) placed.push({ line, end: start + widthOf(at) });
    return { start, lineStart: nearby.length ? start : 0, isShown };
  });
}
