import { type Sandbox, startSandbox } from './sandbox';

/** What the page asks of the worker: first its machine, then one call after another. */
export type ScriptRequest = { machine: WebAssembly.Module } | ScriptCall;
export interface ScriptCall {
  script: string;
  method: string;
  args: readonly string[];
}
/** Only `isReady` once the machine has started; after that an answer for each call, in order. */
export type ScriptAnswer = { isReady: true } | { value: unknown } | { error: string };

export interface ScriptPort {
  postMessage(answer: ScriptAnswer): void;
  onmessage: ((event: MessageEvent<ScriptRequest>) => void) | null;
}

/** Runs the forms' scripts for the page behind the port. */
export function serveScripts(port: ScriptPort): void {
  let sandbox: Promise<Sandbox>;
  const answer = async (request: ScriptRequest): Promise<ScriptAnswer> => {
    try {
      if ('machine' in request) {
        await (sandbox = startSandbox(request.machine));
        return { isReady: true };
      }
      const { script, method, args } = request;
      return { value: (await sandbox).call(script, method, args) };
    } catch (error) {
      return { error: String(error) };
    }
  };
  port.onmessage = async ({ data }) => port.postMessage(await answer(data));
}
