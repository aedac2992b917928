import { type Injector, effect, untracked } from '@angular/core';
import { Observable } from 'rxjs';

/** A signal's values while someone is subscribed; `toObservable` would follow it until its injector is destroyed. */
export const valuesOf = <Value>(source: () => Value, injector: Injector): Observable<Value> =>
  new Observable((listener) => {
    const watcher = effect(
      () => {
        const value = source();
        untracked(() => listener.next(value));
      },
      { injector },
    );
    return () => watcher.destroy();
  });
