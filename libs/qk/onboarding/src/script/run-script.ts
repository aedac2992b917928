import type { Sandbox } from './sandbox';

let sandbox: Sandbox | undefined;
let starting: Promise<Sandbox> | undefined;

/** Must have ended before the first call. Takes the address of the machine that scripts run in, or its bytes; it is fetched once. */
export async function loadScriptSandbox(wasm: string | ArrayBuffer): Promise<void> {
  starting ??= start(wasm);
  try {
    sandbox = await starting;
  } catch (error) {
    starting = undefined;
    throw error;
  }
}

/** Its parts come side by side, and are read while the page is busy drawing. */
async function start(wasm: string | ArrayBuffer): Promise<Sandbox> {
  const bytes = typeof wasm === 'string' ? fetch(wasm).then((answer) => answer.arrayBuffer()) : Promise.resolve(wasm);
  const [{ startSandbox }, machine] = await Promise.all([import('./sandbox'), bytes.then((code) => WebAssembly.compile(code))]);
  return startSandbox(machine);
}

export const isScriptSandboxLoaded = (): boolean => !!sandbox;

/**
 * Calls a method of a form's script, which sees nothing but its arguments, and answers with its result. Throws when the
 * method is missing, fails, or takes too much time or memory.
 */
export const runScript = (script: string, method: string, args: readonly string[]): unknown =>
  run((machine) => machine.call(script, method, args));

/** Whether a pattern finds a match in a text. Throws when that takes too long. */
export const runPattern = (pattern: string, text: string): boolean => run((machine) => machine.matches(pattern, text));

function run<Answer>(call: (machine: Sandbox) => Answer): Answer {
  if (!sandbox) throw new Error('Form scripts cannot run yet');
  try {
    return call(sandbox);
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
