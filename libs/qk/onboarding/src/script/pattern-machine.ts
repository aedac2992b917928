import { bringMachine } from './machine';
import type { Sandbox } from './sandbox';

let sandbox: Sandbox | undefined;
let starting: Promise<Sandbox> | undefined;

/** Brings the machine for patterns that may take long. It runs in the page and can stop each of them at any moment. */
export async function startPatterns(bring = bringMachine): Promise<void> {
  starting ??= Promise.all([import('./sandbox'), bring()]).then(([{ startSandbox }, code]) => startSandbox(code));
  try {
    sandbox = await starting;
  } catch (error) {
    starting = undefined;
    throw error;
  }
}

export const canRunPatterns = (): boolean => !!sandbox;

/** Whether a pattern finds a match in a text. Throws when that takes too long. */
export function runPattern(pattern: string, text: string): boolean {
  if (!sandbox) throw new Error('Patterns cannot run yet');
  try {
    return sandbox.matches(pattern, text);
  } catch (error) {
    // The machine itself has broken: the next form starts another.
    if (error instanceof WebAssembly.RuntimeError) sandbox = starting = undefined;
    throw error;
  }
}
