import { DefaultTranspiler } from '@jsverse/transloco';
import { LANGUAGES } from '@wv/core/config';
import { pageLanguage } from './page-language';

/** As in "{count, plural, one {# position} other {# positions}}". */
const PLURAL = /\{\s*(\w+), plural,((?:\s*\w+ \{[^{}]*\})+)\s*\}/g;

/** Texts may have a form for each number that the language tells apart; "#" stands for the number as it was given. */
export class PluralTranspiler extends DefaultTranspiler {
  private readonly rules = new Intl.PluralRules(LANGUAGES.find(({ code }) => code === pageLanguage())?.iso);

  override transpile(text: Parameters<DefaultTranspiler['transpile']>[0]): unknown {
    const { value, params = {} } = text;
    return super.transpile(
      typeof value === 'string' && value.includes(', plural,') ? { ...text, value: this.choose(value, params) } : text,
    );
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
