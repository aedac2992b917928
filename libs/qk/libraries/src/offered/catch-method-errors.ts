type Method = (this: { shouldConsoleError?: boolean }, ...inputs: unknown[]) => unknown;

/** Makes every method of a class answer nothing where it would throw. */
export function CatchMethodErrors<Class extends { name: string; prototype: object }>(guarded: Class): void {
  const methods = Object.entries(Object.getOwnPropertyDescriptors(guarded.prototype));
  for (const [name, { value: method }] of methods) {
    if (name === 'constructor' || typeof method !== 'function') continue;
    const guard: Method = function (...inputs) {
      try {
        return method.apply(this, inputs);
      } catch (error) {
        if (this.shouldConsoleError) console.warn(`calling ${name} on ${guarded.name} failed`, error);
        return undefined;
      }
    };
    Object.defineProperty(guarded.prototype, name, { value: guard, configurable: true, writable: true });
  }
}
