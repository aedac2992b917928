import { readFile } from 'node:fs/promises';
import { loadScriptSandbox, runScript } from './run-script';

const script = `
  let calls = 0;
  const countries = { GR: ['Athens', 'Patras'] };
  function cities({ country }, form) { return (countries[country] ?? []).map((name) => ({ key: name, value: form.prefix + name })); }
  function count() { return ++calls; }
  function nothing() {}
  function forever() { for (;;); }
  function greedy() { const all = []; for (;;) all.push(new Array(10000).fill('x')); }
  function deep() { return deep() + 1; }
  function throws() { throw new Error('no'); }
  function reach() { return [typeof window, typeof document, typeof fetch, typeof localStorage, typeof process, typeof require]; }
`;

beforeAll(async () => {
  const file = await readFile('node_modules/@jitl/quickjs-wasmfile-release-sync/dist/emscripten-module.wasm');
  await loadScriptSandbox(Uint8Array.from(file).buffer);
});

it('hands a method its arguments and answers with its result', () => {
  expect(runScript(script, 'cities', ['{"country":"GR"}', '{"prefix":"in "}'])).toEqual([
    { key: 'Athens', value: 'in Athens' },
    { key: 'Patras', value: 'in Patras' },
  ]);
  expect(runScript(script, 'nothing', [])).toBeUndefined();
});

it('keeps the page, its storage and the network out of reach', () => {
  expect(runScript(script, 'reach', [])).toEqual(Array(6).fill('undefined'));
});

it('ends what takes too much time or memory, tries it no second time, and goes on with the rest', () => {
  for (const method of ['forever', 'greedy', 'deep', 'throws', 'missing', 'count(), count']) {
    expect(() => runScript(script, method, []), method).toThrow();
  }
  const start = performance.now();
  expect(() => runScript(script, 'forever', [])).toThrow();
  expect(performance.now() - start).toBeLessThan(60);
  expect(runScript(script, 'cities', ['{"country":"IT"}'])).toEqual([]);
});

it('fails each call of a script that cannot be read, without touching another one', () => {
  expect(() => runScript('function (', 'count', [])).toThrow(/SyntaxError/);
  expect(() => runScript('for (;;);', 'count', [])).toThrow();
  expect(runScript(`${script} // of another form`, 'count', [])).toBe(1);
});
