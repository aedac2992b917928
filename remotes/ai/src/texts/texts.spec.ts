import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { asyncScheduler, scheduled } from 'rxjs';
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
  const load = vi.fn(() => scheduled([{ wvai_tryAgain: 'حاول مرة أخرى' }], asyncScheduler));
  TestBed.configureTestingModule({
    providers: [
      { provide: TranslocoService, useValue: { getActiveLang: () => 'ar', load } },
      provideAiTranslationsFetcher(createTextsLoader),
      AiTranslationsService,
    ],
  });
  const { translations } = TestBed.inject(AiTranslationsService);
  expect(translations().tryAgain).toBe('');
  await vi.waitUntil(() => translations().tryAgain);
  expect([translations().tryAgain, translations().dailyLimit]).toEqual(['حاول مرة أخرى', '']);
  expect(load).toHaveBeenCalledWith('ai/ar');
});
