import { type Injector, effect, untracked } from '@angular/core';
import { Observable } from 'rxjs';

/** What a signal holds, for as long as somebody listens; `toObservable` would go on following it until its injector ends. */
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
