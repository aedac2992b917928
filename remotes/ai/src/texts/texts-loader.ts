import { inject } from '@angular/core';
import { TRANSLOCO_LOADER } from '@jsverse/transloco';
import type { LanguageCode } from '@wv/core/config';
import { firstValueFrom, from } from 'rxjs';
import { type AiTexts, toAiTexts } from './texts';

export type TextsLoader = (language: LanguageCode) => Promise<AiTexts>;

/** Reads the texts of the assistant and the news from this application's file of a language. Needs an injection context. */
export function createTextsLoader(): TextsLoader {
  const files = inject(TRANSLOCO_LOADER);
  return async (language) => toAiTexts(await firstValueFrom(from(files.getTranslation(`ai/${language}`))));
}
