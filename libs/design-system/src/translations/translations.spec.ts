import { readFileSync } from 'node:fs';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { defaultTranslations, injectTranslations, provideUIComponentsTranslations } from './translations';

it('keeps the English text of every key that the application does not replace', async () => {
  TestBed.configureTestingModule({ providers: [provideUIComponentsTranslations(() => ({ copied: of('Copié') }))] });
  const { copied, search } = TestBed.runInInjectionContext(injectTranslations);
  expect([await firstValueFrom(copied), await firstValueFrom(search)]).toEqual(['Copié', 'Search']);
});

it('has every text among those that are translated', () => {
  const english = JSON.parse(readFileSync('libs/design-system/i18n/en.json', 'utf8'));
  const keys = Object.keys(defaultTranslations).map((key) => `controls_${key}`);
  expect(Object.keys(english).toSorted()).toEqual(keys.toSorted());
});
