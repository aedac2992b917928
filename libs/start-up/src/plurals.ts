import { DefaultTranspiler } from '@jsverse/transloco';
import { LANGUAGES } from '@wv/core/config';
import { pageLanguage } from '@wv/domains/shared/data-access';

/** As in "{count, plural, one {# position} other {# positions}}". */
const PLURAL = /\{\s*(\w+), plural,((?:\s*\w+ \{[^{}]*\})+)\s*\}/g;

/** An amount, an account's number, a date: "+€56.10", "#50128841", "10 USD". */
const FIGURE = /^[\p{Sc}\p{Lu}\s\d+−#%.,:/-]*\d[\p{Sc}\p{Lu}\s\d+−#%.,:/-]*$/u;
const [START, END] = ['\u2066', '\u2069'];

/** Between Arabic words, a figure's sign and currency would change sides. */
const keepOrder = (params: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(params).map(([name, value]) => [
      name,
      typeof value === 'string' && FIGURE.test(value) ? START + value + END : value,
    ]),
  );

/** Texts may have a form for each number that the language tells apart; "#" stands for the number as it was given. */
export class PluralTranspiler extends DefaultTranspiler {
  private readonly language = LANGUAGES.find(({ code }) => code === pageLanguage());
  private readonly rules = new Intl.PluralRules(this.language?.iso);

  override transpile(text: Parameters<DefaultTranspiler['transpile']>[0]): unknown {
    const { value } = text;
    const params = this.language?.dir === 'rtl' ? keepOrder(text.params ?? {}) : (text.params ?? {});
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
