import { TestBed } from '@angular/core/testing';
import { firstValueFrom, of } from 'rxjs';
import { injectTranslations, provideUIComponentsTranslations } from './translations';

it('keeps the English text of every key that the application does not replace', async () => {
  TestBed.configureTestingModule({ providers: [provideUIComponentsTranslations(() => ({ copied: of('Copié') }))] });
  const { copied, search } = TestBed.runInInjectionContext(injectTranslations);
  expect([await firstValueFrom(copied), await firstValueFrom(search)]).toEqual(['Copié', 'Search']);
});
