import { readFileSync } from 'node:fs';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { defaultTranslations, injectTranslations, provideUIComponentsTranslations } from './translations';

it('keeps the English text of every key that the application does not replace', async () => {
  TestBed.configureTestingModule({ providers: [provideUIComponentsTranslations(() => ({ copied: of('Copié') }))] });
  const { copied, search } = TestBed.runInInjectionContext(injectTranslations);
  expect([await firstValueFrom(copied), await firstValueFrom(search)]).toEqual(['Copié', 'Search']);
});

it('has every text among those that are translated', async () => {
  const texts = Object.entries(defaultTranslations).map(async ([key, text]) => [`controls_${key}`, await firstValueFrom(text)]);
  const english = JSON.parse(readFileSync('libs/design-system/i18n/en.json', 'utf8'));
  expect(english).toEqual(Object.fromEntries(await Promise.all(texts)));
});
