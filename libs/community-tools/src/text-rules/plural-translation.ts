import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { type Observable, map } from 'rxjs';
import { IsoLanguageCode, type LanguageCode } from '@wv/core/config';

export const getTranslationPluralKey = (amount: number, language: LanguageCode): Intl.LDMLPluralRule =>
  new Intl.PluralRules(IsoLanguageCode[language]).select(amount);

/** The key of the text for an amount, and the one for languages that need no text of their own for it. */
export const getPluralTranslation = (key: string, amount: number, language: LanguageCode) => ({
  key: `${key}.${getTranslationPluralKey(amount, language)}`,
  amount,
  fallbackKey: key + '.other',
});

/** A text that depends on an amount, which is the first of its parameters. */
@Pipe({ name: 'pluralTranslation' })
export class PluralTranslationPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  /** Follows the language of the page. */
  transform(text: string, parameters: Record<string, number>, withoutParameters = false): Observable<string> {
    return this.texts.langChanges$.pipe(map(() => this.translate(text, parameters, withoutParameters)));
  }

  private translate(text: string, parameters: Record<string, number>, withoutParameters: boolean): string {
    const [amount] = Object.values(parameters);
    const { key, fallbackKey } = getPluralTranslation(text, amount, this.texts.getActiveLang() as LanguageCode);
    const translate = (key: string) => this.texts.translate<string>(key, withoutParameters ? {} : parameters);
    const translated = translate(key);
    return (translated === key ? translate(fallbackKey) : translated).trim();
  }
}
