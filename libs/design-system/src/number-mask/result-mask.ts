import { NumberMask, type NumberParams } from './number-mask';
import type { ShapedText, TextEdit } from './text-mask';

/** Texts copied from pages that run from right to left begin with marks of direction. */
const signed = /^([\s\p{Cf}]*)([+＋−–－ー-])/u;

function signOf(text: string): string {
  const [, , sign = ''] = signed.exec(text) ?? [];
  return sign && ('+＋'.includes(sign) ? '+' : '−');
}

const withoutSign = (text: string): string => text.replace(signed, '$1');

/**
 * A field for a profit or a loss, which always shows its sign. The sign stays while digits are corrected, a typed one takes its
 * place, and an amount that is entered anew without any gets the usual one.
 */
export class ResultMask extends NumberMask {
  constructor(
    params: NumberParams,
    private readonly usualSign: '+' | '−',
  ) {
    super(params);
  }

  override shape(edit: TextEdit, typed?: ShapedText): ShapedText {
    const { head, removed, inserted, tail } = edit;
    const bare = { head: withoutSign(head), inserted: withoutSign(inserted), tail: withoutSign(tail) };
    const shaped = super.shape({ ...edit, ...bare }, typed);
    const former = head + tail && signOf(head + removed + tail);
    const sign = signOf(inserted) || former || (shaped.text && this.usualSign);
    return { ...shaped, text: sign + shaped.text, caret: sign.length + shaped.caret };
  }

  override read(text: string): string {
    const amount = super.read(withoutSign(text));
    return amount && signOf(text) === '−' ? `-${amount}` : amount;
  }

  override show(value: string | number): string {
    const sign = Number(value) < 0 ? '−' : '+';
    return (Number(value) ? sign : '') + withoutSign(super.show(value));
  }
}
