import { type Injector, runInInjectionContext } from '@angular/core';
import { watchCopies } from '@wv/social-trading/core/live-copies';

/** By itself, since most clients copy nobody. */
export const startCopiesWatch = (injector: Injector): void => runInInjectionContext(injector, watchCopies);
