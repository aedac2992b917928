import { toLatinDigits } from './latin-digits';
import type { TextEdit, TextMask, TextState } from './text-mask';

/** The last day and month: what "d0" and "M0" can hold. */
const limits: Record<string, number> = { d: 31, M: 12 };

const toDigits = (text: string) => toLatinDigits(text).replace(/\D/g, '');

/** A field for digits in a fixed shape, as "00/00/0000" or, within the bounds of day and month, "d0/M0/0000". */
export class DigitPattern implements TextMask {
  private readonly size: number;

  /** @param isBare Whether the form gets the digits alone. */
  constructor(
    private readonly pattern: string,
    private readonly isBare = false,
  ) {
    this.size = pattern.replace(/[^09dM]/g, '').length;
  }

  shape({ head, removed, inserted, tail, isForward }: TextEdit): TextState {
    let before = toDigits(head);
    let after = toDigits(tail);
    let typed = toDigits(inserted);
    // Pasted text may complete a group that was already started.
    if (inserted.length > 1) [before, typed] = ['', toDigits(this.padGroups(toLatinDigits(head + inserted)))];
    const isLiteral = (text: string) => text !== '' && !toDigits(text);

    if (isLiteral(inserted) && !tail) return this.endGroup(head);
    // Deleting a separator alone would change nothing: the digit behind it goes too.
    if (!inserted && isLiteral(removed)) [before, after] = isForward ? [before, after.slice(1)] : [before.slice(0, -1), after];
    // In a full field a digit takes the place of the next one.
    const excess = Math.max(0, before.length + typed.length + after.length - this.size);

    const isAtEnd = !after;
    const text = this.fill(before + typed + after.slice(excess), isAtEnd);
    return { text, caret: isAtEnd ? text.length : this.fill(before + typed, false).length };
  }

  read(text: string): string {
    return this.isBare ? toDigits(text) : text;
  }

  show(value: string | number): string {
    const text = String(value);
    return /^\d+$/.test(text) ? this.fill(text, false) : text;
  }

  isComplete(text: string): boolean {
    return !text || toDigits(text).length === this.size;
  }

  private fill(digits: string, isBounded: boolean): string {
    let text = '';
    let literals = '';
    const rest = [...digits];
    for (let at = 0; at < this.pattern.length && rest.length; at++) {
      const slot = this.pattern[at];
      if (!/[09dM]/.test(slot)) {
        literals += slot;
        continue;
      }
      const limit = isBounded ? limits[slot] : undefined;
      text += literals;
      literals = '';
      if (!limit) text += rest.shift();
      else {
        text += this.takeBounded(rest, limit);
        at++;
      }
    }
    return text;
  }

  /** Two digits up to the limit: "4" can only be the fourth, and a second digit that leads past the limit is not taken. */
  private takeBounded(rest: string[], limit: number): string {
    const first = rest.shift() ?? '';
    if (Number(first) > Math.floor(limit / 10)) return `0${first}`;
    while (rest.length) {
      const number = first + rest.shift();
      if (Number(number) > 0 && Number(number) <= limit) return number;
    }
    return first;
  }

  /** A separator typed behind "4" makes it "04/". */
  private endGroup(text: string): TextState {
    const padded = this.padGroups(text);
    const literals = /^[^09dM]*/.exec(this.pattern.slice(padded.length))?.[0] ?? '';
    const ended = /\d$/.test(padded) ? padded + literals : text;
    return { text: ended, caret: ended.length };
  }

  /** "1.2.2024" as "01.02.2024": each group as wide as in the pattern. A date that begins with its year is turned round. */
  private padGroups(text: string): string {
    const widths = this.pattern.split(/[^09dM]+/).map((group) => group.length);
    const turned = widths[0] === 2 ? text.replace(/(\d{4})(\D)(\d\d?)\2(\d\d?)(?!\d)/g, '$4$2$3$2$1') : text;
    let group = 0;
    return turned.replace(/\d+/g, (digits) => (widths[group++] === 2 ? digits.padStart(2, '0') : digits));
  }
}
