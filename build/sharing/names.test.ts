import assert from 'node:assert/strict';
import { test } from 'node:test';
import { readImports } from './names.ts';

test('a page that a route takes lazily from a library is not mistaken for one in @defer', () => {
  const route = `export const routes = [{ loadComponent: () => import('@feature/news').then((m) => m.NewsPage) }];`;
  assert.throws(() => readImports(route), /"@feature\/news" is imported as a whole: import the names you use/);
});
