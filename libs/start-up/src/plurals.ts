import { DefaultTranspiler } from '@jsverse/transloco';
import { LANGUAGES } from '@wv/core/config';
import { pageLanguage } from '@wv/domains/shared/data-access';

/** As in "{count, plural, one {# position} other {# positions}}". */
const PLURAL = /\{\s*(\w+), plural,((?:\s*\w+ \{[^{}]*\})+)\s*\}/g;

/** An amount, an account's number, a date: "+€56.10", "#50128841", "10 USD". (Outside, a phone would read it while it starts.) */
const isFigure = (text: string): boolean => /^[\p{Sc}\p{Lu}\s\d+−#%.,:/-]*\d[\p{Sc}\p{Lu}\s\d+−#%.,:/-]*$/u.test(text);
const START = '\u2066';
const END = '\u2069';
const NO_BREAK = '\u2060';

/** A line could end after the sign of an amount, and a loss would read as a gain; between Arabic words, the two would change sides. */
const keepFigures = (params: Record<string, unknown>, isRtl: boolean): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(params).map(([name, value]) => {
      if (typeof value !== 'string') return [name, value];
      const text = value.replace(/([−+])(?=\p{Sc})/gu, `$1${NO_BREAK}`); // also within the markup of a toast
      return [name, isRtl && isFigure(value) ? START + text + END : text];
    }),
  );

/** Texts may have a form for each number that the language tells apart; "#" stands for the number as it was given. */
export class PluralTranspiler extends DefaultTranspiler {
  private readonly language = LANGUAGES.find(({ code }) => code === pageLanguage());
  private readonly rules = new Intl.PluralRules(this.language?.iso);

  override transpile(text: Parameters<DefaultTranspiler['transpile']>[0]): unknown {
    const { value } = text;
    const params = keepFigures(text.params ?? {}, this.language?.dir === 'rtl');
    const hasForms = typeof value === 'string' && value.includes(', plural,');
    return super.transpile({ ...text, params, value: hasForms ? this.choose(value, params) : value });
  }

  private choose(value: string, params: Record<string, unknown>): string {
    return value.replace(PLURAL, (_, name: string, forms: string) => {
      const amount = String(params[name] ?? 0);
      const form = this.rules.select(Number(amount.replace(/[^\d.]/g, '')));
      const texts = new Map(Array.from(forms.matchAll(/(\w+) \{([^{}]*)\}/g), ([, name, text]) => [name, text]));
      return (texts.get(form) ?? texts.get('other') ?? '').replaceAll('#', amount);
    });
  }
}
