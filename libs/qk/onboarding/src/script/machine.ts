import { getAssetsPath } from '@wv/core/util';
import type { ScriptWorker } from './script-runner';

let machine: Promise<WebAssembly.Module> | undefined;

/** Scripts and patterns run in machines of the same code, so it is fetched and compiled once. */
export function bringMachine(): Promise<WebAssembly.Module> {
  machine ??= fetch(getAssetsPath('quickjs.wasm', 'host'))
    .then(async (answer) => WebAssembly.compile(await answer.arrayBuffer()))
    .catch((error: unknown) => {
      machine = undefined;
      throw error;
    });
  return machine;
}

export const openWorker = (): ScriptWorker => new Worker(getAssetsPath('form-scripts.js', 'host'));
