import { groupThousands, readAmount, toPlainCharacter } from './amount';
import { type TextEdit, type TextMask, type TextState, countCommon } from './text-mask';

export interface NumberParams {
  /** The most decimals; without it any number of them. */
  decimals?: number;
  thousandSeparator?: string;
  decimalSeparator?: string;
  allowNegativeNumbers?: boolean;
  /** Stands in front of the amount and behind its sign. */
  prefix?: string;
  /** The whole text must match it, else the change is refused. */
  maskRegExp?: RegExp;
  /** The most digits before the decimal separator; 0 for any number of them. */
  separatorLimit?: number;
  /** Fills up the decimals of an amount that is not being typed: 10.50. */
  leadZero?: boolean;
  /** A zero typed in front of a number only moves the caret. */
  guardsFirstDigit?: boolean;
  /** Applied to each new text before it is shaped. */
  transform?: (text: string) => string;
}

/**
 * A field for an amount. Both "," and "." type the decimal separator, since many phones offer only one of them. The form gets
 * the amount without grouping and with a point. Everything is done on texts: a number would corrupt more than 15 digits.
 */
export class NumberMask implements TextMask {
  private readonly decimals: number;
  private readonly group: string;
  private readonly marker: string;

  constructor(private readonly params: NumberParams) {
    this.decimals = params.decimals ?? Infinity;
    this.group = params.thousandSeparator ?? ',';
    this.marker = params.decimalSeparator || '.';
  }

  shape({ head, removed, inserted, tail, isForward }: TextEdit): TextState {
    let [before, after] = [this.toPlain(head), this.toPlain(tail)];
    const isPasted = inserted.length > 1;
    if (isPasted) before = this.paste(before, inserted);
    else if (inserted) before += this.readKey(inserted, before, after);
    // Deleting a group separator alone would change nothing: the digit behind it goes too.
    else if (removed && !this.toPlain(removed))
      [before, after] = isForward ? [before, after.slice(1)] : [before.slice(0, -1), after];
    // A separator typed in front of the one that is there steps over it.
    if (before.endsWith('.') && after.startsWith('.')) after = after.slice(1);

    const amount = this.tidy(this.transform(before + after));
    const text = this.toText(isPasted ? amount.replace(/\.$/, '') : amount);
    if (this.params.maskRegExp?.test(text) === false) return { text: head + removed + tail, caret: (head + removed).length };

    const isGuarded = this.params.guardsFirstDigit && inserted === '0' && before === '0' && /^\d/.test(after);
    return { text, caret: this.findCaret(text, isGuarded ? 1 : countCommon(this.tidy(before), amount)) };
  }

  read(text: string): string {
    return this.toPlain(text).replace(/^-?\.?$|\.$/, '');
  }

  show(value: string | number): string {
    const isExact = typeof value === 'string' || this.decimals > 20;
    const plain = isExact ? String(value) : String(Number(value.toFixed(this.decimals)));
    const amount = /^-?\d*\.?\d*$/.test(plain) ? plain : readAmount(plain, this.decimals);
    const [whole, fraction = ''] = amount.split('.');
    const decimals = this.params.leadZero && whole && this.decimals < Infinity ? fraction.padEnd(this.decimals, '0') : fraction;
    return this.toText(decimals && this.decimals ? `${whole}.${decimals.slice(0, this.decimals)}` : whole);
  }

  isComplete(): boolean {
    return true;
  }

  private paste(before: string, text: string): string {
    return before.includes('.') ? before + readAmount(text, this.decimals) : readAmount(before + text, this.decimals);
  }

  private readKey(key: string, before: string, after: string): string {
    const character = toPlainCharacter(key);
    if (/\d/.test(character)) return character;
    if (character === '-') return before || after.startsWith('-') ? '' : '-';
    const isMarker = ['.', ',', this.marker].includes(character);
    return isMarker && !before.includes('.') && !after.slice(1).includes('.') ? '.' : '';
  }

  /** The field's own text as digits, "." and "-". */
  private toPlain(text: string): string {
    const bare = text.replace(this.params.prefix ?? '', '');
    const ungrouped = this.group ? bare.replaceAll(this.group, '') : bare;
    return ungrouped.replace(this.marker, '.').replace(/[^\d.-]/g, '');
  }

  private transform(plain: string): string {
    const { transform } = this.params;
    if (!transform) return plain;
    const text = this.toPlain(transform(plain.replace('.', this.marker)));
    // In a whole number the separator stays, so that no digit can follow it.
    return this.decimals === 0 && plain.includes('.') && !text.includes('.') ? `${text}.` : text;
  }

  private tidy(plain: string): string {
    const { allowNegativeNumbers, separatorLimit } = this.params;
    const sign = allowNegativeNumbers && plain.startsWith('-') ? '-' : '';
    const [digits, ...fraction] = plain.replaceAll('-', '').split('.');
    const whole = digits.replace(/^0+(?=\d)/, '').slice(0, separatorLimit || undefined);
    return fraction.length ? `${sign}${whole || '0'}.${fraction.join('').slice(0, this.decimals)}` : sign + whole;
  }

  private toText(plain: string): string {
    const [, sign, whole, fraction] = /^(-?)(\d*)(.*)$/.exec(plain) ?? [];
    const prefix = whole && (this.params.prefix ?? '');
    return sign + prefix + groupThousands(whole, this.group) + fraction.replace('.', this.marker);
  }

  /** @param count Digits, sign and decimal separator in front of the caret. */
  private findCaret(text: string, count: number): number {
    const { prefix = '', separatorLimit } = this.params;
    let caret = text.startsWith(prefix) ? prefix.length : 0;
    while (caret < text.length && this.toPlain(text.slice(0, caret)).length < count) caret++;
    // No further digit fits in front of the decimal separator.
    const isFull = separatorLimit && separatorLimit === this.toPlain(text.slice(0, caret)).replace('-', '').length;
    return isFull && text[caret] === this.marker ? caret + 1 : caret;
  }
}
