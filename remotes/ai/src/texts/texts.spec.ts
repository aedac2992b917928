import { TestBed } from '@angular/core/testing';
import { TRANSLOCO_LOADER, TranslocoService } from '@jsverse/transloco';
import english from '../../i18n/en.json';
import { AiTranslationsService, provideAiTranslationsFetcher } from './ai-translations.service';
import { toAiTexts } from './texts';
import { createTextsLoader } from './texts-loader';

it('every text has words in English', () => {
  const texts = Object.entries(toAiTexts(english));
  expect(texts).toHaveLength(30);
  expect(texts.filter(([, text]) => !text)).toEqual([]);
});

it('reads the file of the language in use; what it lacks is empty', async () => {
  const getTranslation = vi.fn(async () => ({ wvai_tryAgain: 'حاول مرة أخرى' }));
  TestBed.configureTestingModule({
    providers: [
      { provide: TRANSLOCO_LOADER, useValue: { getTranslation } },
      { provide: TranslocoService, useValue: { getActiveLang: () => 'ar' } },
      provideAiTranslationsFetcher(createTextsLoader),
      AiTranslationsService,
    ],
  });
  const { translations } = TestBed.inject(AiTranslationsService);
  expect(translations().tryAgain).toBe('');
  await vi.waitUntil(() => translations().tryAgain);
  expect([translations().tryAgain, translations().dailyLimit]).toEqual(['حاول مرة أخرى', '']);
  expect(getTranslation).toHaveBeenCalledWith('ai/ar');
});
