import { readFile } from 'node:fs/promises';
import { isQuickPattern } from './pattern';

it.each([
  ['[0-9]', true],
  ['^.{8,30}$', true],
  ['^\\d+(\\.\\d{1,2})?$', true],
  ['^(?=.*[a-z])(?=.*\\d)[\\w-]+$', true],
  ['^(a+)+$', false],
  ['^([a-z]|\\s)*$', false],
  ['(.*)\\1', false],
  ['^\\s*.*\\s*$', false],
  ['[a-z]+[0-9]+$', false],
  ['^a?a?a?a?a?aaaaa$', false],
  ['^(a|a)(a|a)(a|a)(a|a)(a|a)$', false],
])('sees by %s whether it may run in the page: %s', (pattern, expected) => {
  expect(isQuickPattern(pattern)).toBe(expected);
});

it('follows a pattern of any kind, and gives up one that never ends, or that nobody can read', async () => {
  const [{ readPattern }, { startPatterns }] = await Promise.all([import('./pattern'), import('./pattern-machine')]);
  const report = vi.fn();
  const [names, endless, broken] = ['^[A-Za-z]+( [A-Za-z]+)*$', '^(a+)+$', '('].map((one) => readPattern(one, report));
  expect([names('7'), broken('7')]).toEqual([true, true]); // there is no machine yet

  const file = await readFile('node_modules/@jitl/quickjs-wasmfile-release-sync/dist/emscripten-module.wasm');
  await startPatterns(() => WebAssembly.compile(Uint8Array.from(file)));
  const answers = () => [names('Anna Maria'), names('Anna 7'), endless('aaa'), endless(`${'a'.repeat(50)}!`)];
  expect(answers()).toEqual([true, false, true, true]);
  const times = Array.from({ length: 5 }, () => {
    const start = performance.now();
    expect(answers()).toEqual([true, false, true, true]);
    return performance.now() - start;
  });
  expect(Math.min(...times)).toBeLessThan(16); // a busy machine may hold up some of them
  expect(report).toHaveBeenCalledTimes(2);
});
