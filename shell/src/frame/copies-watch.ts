import { type Injector, runInInjectionContext } from '@angular/core';
import { watchCopies } from '@wv/social-trading/core/live-copies';
import type { Observable } from 'rxjs';

/** By itself, since most clients copy nobody. */
export const startCopiesWatch = (injector: Injector, moneyMoved$: Observable<unknown>, since: number): void =>
  runInInjectionContext(injector, () => watchCopies(moneyMoved$, since));
