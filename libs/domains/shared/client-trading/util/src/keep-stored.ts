import { effect } from '@angular/core';

interface Kept<Value> {
  /** Gets nothing when nothing is stored. */
  parse: (text: string | null) => Value;
  take: (stored: Value) => void;
  /** Reactive. */
  read: () => Value;
}

/** Takes over what local storage holds under a key, and writes it there again now and after each change. */
export function keepStored<Value>(key: string, { parse, take, read }: Kept<Value>): void {
  take(parse(localStorage.getItem(key)));
  effect(() => localStorage.setItem(key, JSON.stringify(read())));
}
