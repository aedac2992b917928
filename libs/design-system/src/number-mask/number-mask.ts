import { type AmountRules, groupThousands, readAmount } from './amount';
import { toLatinDigits } from './latin-digits';
import { type ShapedText, type TextEdit, type TextMask, countCommon } from './text-mask';

export interface NumberParams {
  /** The most decimals; without it any number of them. */
  decimals?: number;
  thousandSeparator?: string;
  /** False for volumes: they are written without groups, and "1,125" is refused rather than read as a thousand. */
  hasGroups?: boolean;
  decimalSeparator?: string;
  allowNegativeNumbers?: boolean;
  /** Stands in front of the amount and behind its sign. */
  prefix?: string;
  /** The currency or unit behind the field: an amount pasted with it is taken without it. A currency makes it a field for money. */
  unit?: string;
  /** The whole text must match it, else it is refused. */
  maskRegExp?: RegExp;
  /** The most digits before the decimal separator; 0 for any number of them. */
  separatorLimit?: number;
  /** Fills up the decimals of an amount that is not being typed: 10.50. */
  leadZero?: boolean;
  /** A zero typed in front of a number only moves the caret. */
  guardsFirstDigit?: boolean;
  /** Applied to each new amount before it is shown. */
  transform?: (text: string) => string;
}

/** "€" for "EUR"; nothing for what is no currency. */
function symbolOf(unit: string): string {
  if (!/^[A-Z]{3}$/.test(unit)) return '';
  const format = new Intl.NumberFormat('en', { style: 'currency', currency: unit, currencyDisplay: 'narrowSymbol' });
  return format.formatToParts(0).find(({ type }) => type === 'currency')?.value ?? '';
}

/** A number in digits alone, however small or large: never 5e-7. */
const writeOut = (value: number, decimals: number): string =>
  value.toLocaleString('en', { useGrouping: false, maximumFractionDigits: Math.min(decimals, 20) });

/**
 * A field for an amount. The form gets it without grouping and with a point. What cannot be read stays in the field as it was
 * entered, with the reason. Everything is done on texts: a number would corrupt more than 15 digits.
 */
export class NumberMask implements TextMask {
  private readonly group: string;
  private readonly marker: string;
  private readonly rules: AmountRules;

  constructor(private readonly params: NumberParams) {
    const { decimals = Infinity, hasGroups = true, prefix = '', unit = '' } = params;
    this.group = hasGroups ? (params.thousandSeparator ?? ',') : '';
    this.marker = params.decimalSeparator || '.';
    const symbol = symbolOf(unit);
    this.rules = {
      decimals,
      marker: this.marker,
      hasGroups,
      isMoney: !!symbol,
      isSigned: params.allowNegativeNumbers,
      units: [prefix, unit, symbol],
    };
  }

  shape(edit: TextEdit, typed?: ShapedText): ShapedText {
    const { head, removed, inserted, tail } = edit;
    // A separator typed in front of the one that is there steps over it.
    if (/^[.,٫]$/.test(inserted) && !removed && tail.startsWith(this.marker) && !typed?.problem) {
      return { text: head + tail, caret: head.length + 1 };
    }

    const [before, after] = typed?.problem ? [head + inserted, tail] : this.enter(edit, typed);
    const entered = before + after;
    const { amount = '', problem } = readAmount(entered, this.rules);
    // Zeros stay in place until the next key: with its first digit deleted, 1,050 must still become 2,050.
    const isCut = !inserted && !!after;
    const [digits] = /^\d*/.exec(entered.replace('-', '')) ?? [''];
    const shown = this.limit(this.transform(isCut ? amount.replace(/^(-?)\d*/, (_, sign) => sign + digits) : amount));
    const text = this.toText(shown);
    const isRefused = this.params.maskRegExp?.test(text) === false;
    if (problem || isRefused) {
      return { text: toLatinDigits(entered), caret: before.length, problem: problem ?? 'unclear' };
    }

    if (!after) return { text, caret: text.length, entered };
    const isGuarded = this.params.guardsFirstDigit && inserted === '0' && before === '0' && /^\d/.test(after);
    const { amount: passed = '' } = isCut ? { amount: before.replace(this.marker, '.') } : readAmount(before, this.rules);
    return { text, caret: this.findCaret(text, isGuarded ? 1 : countCommon(passed, shown)) };
  }

  read(text: string): string {
    const plain = this.toPlain(text).replace(/^-?\.?$|\.$/, '');
    return plain.replace(/^(-?)0+(?=\d)/, '$1').replace(/^(-?)\./, '$10.');
  }

  show(value: string | number): string {
    const plain = typeof value === 'string' && !/\de/i.test(value) ? value : writeOut(Number(value), this.rules.decimals);
    if (!/^-?\d*\.?\d*$/.test(plain)) return plain;
    const [whole, fraction = ''] = plain.split('.');
    const { decimals } = this.rules;
    const filled = this.params.leadZero && whole && decimals < Infinity ? fraction.padEnd(decimals, '0') : fraction;
    // Never another number than the form has: only zeros may go.
    const kept = filled.slice(0, decimals) + filled.slice(decimals).replace(/0+$/, '');
    return this.toText(kept ? `${whole}.${kept}` : whole);
  }

  isComplete(): boolean {
    return true;
  }

  /**
   * What the client has entered by now, parted at the caret. At the end of the text every mark counts as it was typed, so
   * that "70,00" can still become "70,000". Elsewhere the field's own text is edited.
   */
  private enter({ head, removed, inserted, tail, isForward }: TextEdit, typed?: ShapedText): [string, string] {
    if (!removed && !tail && typed?.entered !== undefined) return [typed.entered + inserted, ''];
    const [before, after] = [this.toPlain(head), this.toPlain(tail)].map((text) => text.replace('.', this.marker));
    if (inserted || !removed || this.toPlain(removed)) {
      const mark = tail ? undefined : /[.,٫](?=\d*$)/.exec(typed?.entered ?? '')?.[0];
      return [before.replace(this.marker, mark ?? this.marker) + inserted, after];
    }
    // Deleting a group separator alone would change nothing: the digit behind it goes too.
    return isForward ? [before, after.slice(1)] : [before.slice(0, -1), after];
  }

  /** The field's own text as digits, "." and "-". */
  private toPlain(text: string): string {
    const bare = text.replace(this.params.prefix ?? '', '');
    const ungrouped = this.group ? bare.replaceAll(this.group, '') : bare;
    return ungrouped.replace(this.marker, '.').replace(/[^\d.-]/g, '');
  }

  private transform(plain: string): string {
    const { transform } = this.params;
    return transform ? this.toPlain(transform(plain.replace('.', this.marker))) : plain;
  }

  private limit(plain: string): string {
    const { separatorLimit } = this.params;
    return separatorLimit ? plain.replace(/\d+/, (whole) => whole.slice(0, separatorLimit)) : plain;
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
