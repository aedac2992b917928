import { TestBed } from '@angular/core/testing';
import { PluralTranspiler } from './plurals';

const polish = 'Zamknij {count, plural, one {# pozycję} few {# pozycje} many {# pozycji} other {# pozycji}} na {{ market }}';

it.each([
  ['pl', polish, { count: 1, market: 'rynku' }, 'Zamknij 1 pozycję na rynku'],
  ['pl', polish, { count: 3, market: 'rynku' }, 'Zamknij 3 pozycje na rynku'],
  ['pl', polish, { count: '1,012', market: 'rynku' }, 'Zamknij 1,012 pozycji na rynku'],
  ['en', '{n, plural, one {# day} other {# days}}', { n: 2 }, '2 days'],
  ['jp', '{n, plural, other {#日}}', { n: 1 }, '1日'],
  ['en', 'Ended with {{ sum }}', { sum: '−€56.10' }, 'Ended with −\u2060€56.10'],
  ['en', 'Ended with {{ sum }}', { sum: '<bdi>−€56.10</bdi>' }, 'Ended with <bdi>−\u2060€56.10</bdi>'],
  ['ar', 'ربحت {{ sum }} في {{ name }}', { sum: '+€56.10', name: 'Main' }, 'ربحت \u2066+\u2060€56.10\u2069 في Main'],
])(
  'writes a number in the form that the language has for it, and no line breaks it (%s, %s, %o)',
  (language, value, params, text) => {
    const base = document.head.appendChild(document.createElement('base'));
    base.href = language === 'en' ? '/' : `/${language}/`;
    const transpiler = TestBed.runInInjectionContext(() => new PluralTranspiler());
    expect(transpiler.transpile({ value, params, translation: {}, key: 'text' })).toBe(text);
    base.remove();
  },
);
