import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { BehaviorSubject } from 'rxjs';
import { type NewsTranslations, NewsTranslationsService, provideNewsTranslationsFetcher } from './news-translations.service';
import { YtPlayerService } from './yt-player.service';

it('reads the texts of a language once it is chosen, and does without them if that fails', async () => {
  const language = new BehaviorSubject('en');
  const fetch = vi.fn(async (code: string) => {
    if (code === 'fr') throw new Error('No such file');
    return { newsDone: code } as NewsTranslations;
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: TranslocoService, useValue: { langChanges$: language, getActiveLang: () => language.value } },
      provideNewsTranslationsFetcher(() => fetch),
      NewsTranslationsService,
    ],
  });
  const { translations } = TestBed.inject(NewsTranslationsService);
  expect(translations()).toBeUndefined();
  await vi.waitUntil(() => translations()?.newsDone === 'en');
  language.next('ar');
  await vi.waitUntil(() => translations()?.newsDone === 'ar');
  language.next('fr');
  await vi.waitUntil(() => fetch.mock.lastCall?.[0] === 'fr');
  await new Promise((resolve) => setTimeout(resolve));
  expect(translations()).toBeUndefined();
});

it.each([
  ['https://video.example/watch?v=abcdefghijk&t=4', 'abcdefghijk'],
  ['https://video.example/embed/abc-ef_hijk?rel=0', 'abc-ef_hijk'],
  ['https://youtu.be/abcdefghijk#start', 'abcdefghijk'],
  ['https://video.example/watch?v=abcdefghij', ''],
  ['https://video.example/abcdefghijk', ''],
])('%s shows the video "%s"', (address, id) => {
  expect(TestBed.inject(YtPlayerService).extractYoutubeIdFromUrl(address)).toBe(id);
});
