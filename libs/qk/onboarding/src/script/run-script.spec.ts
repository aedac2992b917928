import { readFile } from 'node:fs/promises';
import { openInThread } from '../offered/in-thread';
import { runScript, startScripts } from './run-script';
import { ScriptRunner, type ScriptWorker } from './script-runner';
import type { ScriptAnswer } from './script-worker';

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

let machine: WebAssembly.Module;
beforeAll(async () => {
  const file = await readFile('node_modules/@jitl/quickjs-wasmfile-release-sync/dist/emscripten-module.wasm');
  machine = await WebAssembly.compile(Uint8Array.from(file));
  await startScripts(async () => machine, openInThread);
});

it('hands a method its arguments and answers with its result', async () => {
  expect(await runScript(script, 'cities', ['{"country":"GR"}', '{"prefix":"in "}'])).toEqual([
    { key: 'Athens', value: 'in Athens' },
    { key: 'Patras', value: 'in Patras' },
  ]);
  expect(await runScript(script, 'nothing', [])).toBeUndefined();
});

it('keeps the page, its storage and the network out of reach', async () => {
  expect(await runScript(script, 'reach', [])).toEqual(Array(6).fill('undefined'));
});

it('ends what takes too much time or memory, tries it no second time, and goes on with the rest', async () => {
  for (const method of ['forever', 'greedy', 'deep', 'throws', 'missing', 'count(), count']) {
    await expect(runScript(script, method, []), method).rejects.toThrow();
  }
  const start = performance.now();
  await expect(runScript(script, 'forever', [])).rejects.toThrow();
  expect(performance.now() - start).toBeLessThan(60);
  expect(await runScript(script, 'cities', ['{"country":"IT"}'])).toEqual([]);
});

it('lets a script begin that a busy machine has kept waiting', async () => {
  let now = Date.now();
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => (now += 2000)); // as long between any two looks at it
  expect(await runScript(`${script} for (let step = 0; step < 50_000; step++); // on a busy machine`, 'count', [])).toBe(1);
  clock.mockRestore();
});

it('fails each call of a script that cannot be read, without touching another one', async () => {
  await expect(runScript('function (', 'count', [])).rejects.toThrow(/SyntaxError/);
  await expect(runScript('for (;;);', 'count', [])).rejects.toThrow();
  expect(await runScript(`${script} // of another form`, 'count', [])).toBe(1);
});

it('ends a worker that gives no answer, has others do the rest, and gives up a method that is stuck twice', async () => {
  vi.useFakeTimers();
  const workers: ScriptWorker[] = [];
  let isBusy = true;
  const open = () => {
    let isStuck = false;
    const worker: ScriptWorker = {
      onmessage: null,
      terminate: vi.fn(),
      postMessage(request) {
        isStuck ||= 'method' in request && (request.method === 'stuck' || (isBusy && request.method === 'slow'));
        const data = 'method' in request ? { value: request.method } : ({ isReady: true } as const);
        if (!isStuck) queueMicrotask(() => worker.onmessage?.({ data } as MessageEvent<ScriptAnswer>));
      },
    };
    workers.push(worker);
    return worker;
  };
  const runner = new ScriptRunner(machine, open);
  await runner.start();
  const calls = Promise.allSettled(
    ['before', 'slow', 'stuck', 'after', 'stuck'].map((method) => runner.call(script, method, [])),
  );
  await vi.advanceTimersByTimeAsync(1000);
  isBusy = false;
  await vi.advanceTimersByTimeAsync(9000);
  expect((await calls).map(({ status }) => status)).toEqual(['fulfilled', 'fulfilled', 'rejected', 'fulfilled', 'rejected']);
  await expect(runner.call(script, 'stuck', [])).rejects.toThrow('never ends');
  expect(workers.map(({ terminate }) => vi.mocked(terminate).mock.calls.length)).toEqual([1, 1, 1, 0]);
  vi.useRealTimers();
});
