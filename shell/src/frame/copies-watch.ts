import { type Injector, runInInjectionContext } from '@angular/core';
import { tellEndedCopies } from '@wv/social-trading/core/ended-copies';

/** By itself, since most clients copy nobody. */
export const watchCopies = (injector: Injector): void => runInInjectionContext(injector, tellEndedCopies);
