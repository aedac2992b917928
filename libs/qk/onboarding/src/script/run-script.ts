import { bringMachine, openWorker } from './machine';
import { ScriptRunner } from './script-runner';

let runner: ScriptRunner | undefined;
let starting: Promise<ScriptRunner> | undefined;

/** Brings the machine that runs the scripts, and opens its worker. */
export async function startScripts(bring = bringMachine, open = openWorker): Promise<ScriptRunner> {
  starting ??= bring().then(async (code) => {
    const next = new ScriptRunner(code, open);
    await next.start();
    return next;
  });
  try {
    return (runner = await starting);
  } catch (error) {
    starting = undefined;
    throw error;
  }
}

export const canRunScripts = (): boolean => !!runner;

/**
 * Calls a method of a form's script, which sees nothing but its arguments, and returns its result. Fails when the method
 * is missing, fails, or takes too much time or memory. Calls are answered in their order, and the first one brings the machine.
 */
export const runScript = (script: string, method: string, args: readonly string[]): Promise<unknown> =>
  runner?.call(script, method, args) ?? startScripts().then((started) => started.call(script, method, args));

/** Nothing while no script runs; otherwise resolves when all have answered. */
export const scriptsAtRest = (): Promise<void> | undefined => runner?.rest();

/** A call that remembers its last answer and gives it again for the same arguments. */
export function remember<Args extends readonly unknown[], Answer>(call: (...args: Args) => Answer): (...args: Args) => Answer {
  let last: { args: Args; answer: Answer } | undefined;
  return (...args) => {
    if (!last || last.args.some((arg, at) => arg !== args[at])) last = { args, answer: call(...args) };
    return last.answer;
  };
}
