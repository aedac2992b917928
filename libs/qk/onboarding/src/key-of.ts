const UNSAFE_NAMES = ['__proto__', 'constructor', 'prototype'];

/**
 * Where a field's answer is kept. The forms library would read a text as a path: a name such as "__proto__.polluted" would
 * lead it out of the answers, into every object of the page.
 */
export function keyOf(name: string | undefined): string[] | undefined {
  if (name && UNSAFE_NAMES.includes(name)) throw new Error(`A field cannot be called "${name}"`);
  return name ? [name] : undefined;
}
