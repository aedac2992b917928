import { inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import type { LanguageCode } from '@wv/core/config';
import { firstValueFrom } from 'rxjs';
import { type AiTexts, toAiTexts } from './texts';

export type TextsLoader = (language: LanguageCode) => Promise<AiTexts>;

/**
 * Finds the texts of the assistant and the news in this application's file of a language, which has come before its pages. Needs an
 * injection context.
 */
export function createTextsLoader(): TextsLoader {
  const texts = inject(TranslocoService);
  return async (language) => toAiTexts(await firstValueFrom(texts.load(`ai/${language}`)));
}
