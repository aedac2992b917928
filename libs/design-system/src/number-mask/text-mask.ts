/** A field's text with the place where the client is typing. */
export interface TextState {
  readonly text: string;
  readonly caret: number;
}

/** One change of a field's text, taken apart: `inserted` now stands where `removed` was. */
export interface TextEdit {
  readonly head: string;
  readonly removed: string;
  readonly inserted: string;
  readonly tail: string;
  /** By the key that deletes to the end side. */
  readonly isForward: boolean;
}

/** Shapes what is typed, and translates between the field's text and the form's value. */
export interface TextMask {
  shape(edit: TextEdit): TextState;
  /** What the form gets for the field's text. */
  read(text: string): string;
  /** What the field shows for a value of the form. */
  show(value: string | number): string;
  /** Whether nothing more has to be typed. */
  isComplete(text: string): boolean;
}

/** How many characters two texts have in common from their start. */
export function countCommon(one: string, other: string): number {
  let count = 0;
  while (count < one.length && one[count] === other[count]) count++;
  return count;
}

/** Whatever the source, a key, the clipboard or the browser's autofill: the caret stands behind what has been inserted. */
export function compareTexts(before: string, { text, caret }: TextState, isForward = false): TextEdit {
  const tail = text.slice(caret);
  if (!before.endsWith(tail)) return { head: '', removed: before, inserted: text, tail: '', isForward };
  const end = before.length - tail.length;
  const start = countCommon(before.slice(0, end), text.slice(0, caret));
  return { head: text.slice(0, start), removed: before.slice(start, end), inserted: text.slice(start, caret), tail, isForward };
}

/** Gives an edited box its masked text. `before` is what it showed until now. */
export function shapeBox(box: HTMLInputElement, before: string, mask: TextMask, event: Event): void {
  const now = { text: box.value, caret: box.selectionEnd ?? box.value.length };
  const isForward = event instanceof InputEvent && event.inputType === 'deleteContentForward';
  const { text, caret } = mask.shape(compareTexts(before, now, isForward));
  if (text !== now.text) box.value = text;
  if (caret !== box.selectionEnd) box.setSelectionRange(caret, caret);
}
