import { TestBed } from '@angular/core/testing';
import { Title } from '@angular/platform-browser';
import { TranslocoTestingModule } from '@jsverse/transloco';
import { PageTitles } from './page-titles';

it.each([
  ['menu_home', 'Home'],
  ['EURUSD', 'EURUSD'],
  ['__proto__', '__proto__'],
  ['constructor', 'constructor'],
])('calls the page of %s "%s"', (key, name) => {
  const langs = { en: { members_area: 'Members’ area', menu_home: 'Home' } };
  const translocoConfig = { availableLangs: ['en'], defaultLang: 'en' };
  TestBed.configureTestingModule({ imports: [TranslocoTestingModule.forRoot({ langs, translocoConfig })] });
  const titles = TestBed.inject(PageTitles);
  vi.spyOn(titles, 'buildTitle').mockReturnValue(key);
  titles.updateTitle({} as never);
  expect(TestBed.inject(Title).getTitle()).toBe(`${name} · Members’ area`);
});
