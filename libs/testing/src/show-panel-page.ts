import type { EnvironmentProviders, Provider, Type } from '@angular/core';
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { provideTestTexts } from './provide-test-texts';

/**
 * Shows a page of the side panel for a browser test, as the panel's stack does: without the stack's class the page has no
 * height, and nothing on it can be clicked. `TestBed.inject(IonNav)` tells which pages it opens.
 */
export async function showPanelPage<Page>(
  page: Type<Page>,
  texts: Record<string, string> = {},
  providers: (Provider | EnvironmentProviders)[] = [],
): Promise<ComponentFixture<Page>> {
  const [{ IonNav }, { provideIonicAngular }] = await Promise.all([
    import('@ionic/angular/ion-nav'),
    import('@ionic/angular/provide'),
  ]);
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts(texts),
      provideIonicAngular({ useSetInputAPI: true, animated: false }),
      provideAuthServiceMock(),
      { provide: IonNav, useValue: { push: vi.fn(), pop: vi.fn() } },
      ...providers,
    ],
  });
  const fixture = TestBed.createComponent(page);
  fixture.nativeElement.classList.add('ion-page');
  return fixture;
}
