import { type Aim, aimAt, findControl, isStill } from './aim';
import { TIME_TO_SEE, swallow } from './swallow';

const PRESSED_BY_KEYS = 'a, button, input, select, summary, [role]';
/** Here a held key repeats on purpose. */
const REPEATS = '[wvIonHoldClick], [contenteditable]';
const TICKED_OR_PRESSED = '[type=checkbox], [type=radio], [type=button], [type=submit], [type=reset], [type=file]';

/** They accept a composed word, or take it back. */
const END_COMPOSING = ['Enter', 'Escape'];

const isText = (control: Element): boolean => control instanceof HTMLInputElement && !control.matches(TICKED_OR_PRESSED);

/** Enter and Space press once, however long they are held, and only what had the focus when they went down. */
export function guardKeys(isSettled: (control: Element | null) => boolean): void {
  let last: { readonly aim: Aim; readonly until: number } | undefined;
  /** Whether the last key that went down was the input method's. */
  let isComposing = false;

  const hear = (event: Event): void => {
    // A browser that fills a field in tells of keys that nobody has pressed, and that have no name.
    if (!(event instanceof KeyboardEvent)) return event.stopImmediatePropagation();
    // Safari tells of such a key after the composition has ended.
    if (event.type === 'keydown') isComposing = event.isComposing || event.keyCode === 229;
    if (isComposing && END_COMPOSING.includes(event.key)) return event.stopImmediatePropagation();
    const control = findControl(event.target);
    const isPress = event.key === 'Enter' || (event.key === ' ' && !(control && isText(control)));
    if (!isPress) last = undefined; // clients who use another key in between have moved on
    if (!isPress || !event.isTrusted || !control?.matches(PRESSED_BY_KEYS) || control.matches(REPEATS)) return;

    const isOther = !!last && event.timeStamp < last.until && !isStill(last.aim, control);
    if (event.repeat || isOther || (event.type === 'keydown' && !isSettled(control))) swallow(event);
    else if (event.type === 'keydown') last = { aim: aimAt(control), until: event.timeStamp + TIME_TO_SEE };
  };
  for (const type of ['keydown', 'keypress', 'keyup'] as const) addEventListener(type, hear, { capture: true });
}
