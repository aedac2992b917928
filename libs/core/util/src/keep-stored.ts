import { effect } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent } from 'rxjs';

interface Kept<Value> {
  /** Gets null when nothing is stored. */
  parse: (text: string | null) => Value;
  take: (stored: Value) => void;
  /** Takes over what another tab has stored; otherwise the last tab to write would win. */
  follow?: (stored: Value) => void;
  /** Reactive. */
  read: () => Value;
}

/** Takes over what local storage holds under a key, and writes it there again now and after each change. */
export function keepStored<Value>(key: string, { parse, take, follow, read }: Kept<Value>): void {
  take(parse(localStorage.getItem(key)));
  if (follow)
    fromEvent<StorageEvent>(window, 'storage')
      .pipe(takeUntilDestroyed())
      .subscribe(({ key: changed, newValue }) => {
        if (changed === key && newValue !== null) follow(parse(newValue));
      });
  effect(() => localStorage.setItem(key, JSON.stringify(read())));
}
