import type { Sandbox } from './sandbox';

let sandbox: Sandbox | undefined;
let starting: Promise<Sandbox> | undefined;

/** Must have ended before the first call. Takes the address of the machine that scripts run in, or its bytes; it is fetched once. */
export async function loadScriptSandbox(wasm: string | ArrayBuffer): Promise<void> {
  starting ??= import('./sandbox').then(({ startSandbox }) => startSandbox(wasm));
  try {
    sandbox = await starting;
  } catch (error) {
    starting = undefined;
    throw error;
  }
}

export const isScriptSandboxLoaded = (): boolean => !!sandbox;

/**
 * Calls a method of a form's script, which sees nothing but its arguments, and answers with its result. Throws when the
 * method is missing, fails, or takes too much time or memory.
 */
export function runScript(script: string, method: string, args: readonly string[]): unknown {
  if (!sandbox) throw new Error('Form scripts cannot run yet');
  try {
    return sandbox.call(script, method, args);
  } catch (error) {
    // The machine itself has broken: the next form starts another.
    if (error instanceof WebAssembly.RuntimeError) sandbox = starting = undefined;
    throw error;
  }
}

/** A call that remembers its last answer and gives it again for the same arguments. */
export function remember<Args extends readonly string[], Answer>(call: (...args: Args) => Answer): (...args: Args) => Answer {
  let last: { args: Args; answer: Answer } | undefined;
  return (...args) => {
    if (!last || last.args.some((arg, at) => arg !== args[at])) last = { args, answer: call(...args) };
    return last.answer;
  };
}
