import { getAssetsPath, nextTask } from '@wv/core/util';

/** Nobody waits for drawings that the page does not show at first: the build names those of the log-in, and those of the opening. */
const { icons } = document.documentElement.dataset;
const { first = [], opening = [] } = JSON.parse(icons ?? '{}') as Record<'first' | 'opening', readonly string[] | undefined>;
const isSignedIn = document.documentElement.classList.contains('signed-in');

const addressOf = (sheet: string): string => getAssetsPath(`${sheet}.svg`, 'host');
const copied = new Set<string>();
let wholeSheet: Promise<string> | undefined;

/** Building all of the sheet would hold a phone up for a tenth of a second, and a page shows a handful of its drawings. */
async function copyIntoPage(name: string): Promise<void> {
  copied.add(name);
  await nextTask(); // the page is just being drawn
  try {
    const sheet = await (wholeSheet ??= fetch(addressOf('icons')).then((answer) =>
      answer.ok ? answer.text() : Promise.reject(),
    ));
    const rest = sheet.split(`<symbol id="${name}"`).at(1)?.split('</symbol>')[0];
    if (rest) document.head.insertAdjacentHTML('beforeend', `<svg><symbol id="icon-${name}"${rest}</symbol></svg>`);
  } catch {
    // The next icon of this name asks again.
    copied.delete(name);
    wholeSheet = undefined;
  }
}

/** The address of a drawing, for a `<use>` element. */
export function findDrawing(name: string): string {
  if (!icons) return `${addressOf('icons')}#${name}`; // the development server has them all in one
  if (first.includes(name) && !isSignedIn) return `${addressOf('icons-first')}#${name}`;
  if (first.includes(name) || opening.includes(name)) return `${addressOf('icons-opening')}#${name}`;
  if (!copied.has(name)) void copyIntoPage(name);
  return `#icon-${name}`;
}
