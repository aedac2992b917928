import { API } from './api';
import { NonAuthPaths, PATHS } from './paths';

const leavesOf = (table: object): string[] =>
  Object.values(table).flatMap((entry) => (typeof entry === 'string' ? [entry] : leavesOf(entry)));

it('joins with an address by a single slash, for the gateway as for pages', () => {
  const misplaced = leavesOf(API).filter((path) => !/^\/(pubapi|amity-api)(\/[^/]+)+$/.test(path));
  expect(misplaced).toEqual([]);
  expect([...Object.values(PATHS), ...NonAuthPaths].filter((path) => /^\/|\/$|\/\//.test(path))).toEqual([]);
});
