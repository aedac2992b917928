import { InjectionToken, inject } from '@angular/core';
import { BehaviorSubject } from 'rxjs';

/** True once the shell has finished its start-up. */
export const APP_INITIALIZED = new InjectionToken<BehaviorSubject<boolean>>('APP_INITIALIZED', {
  factory: () => new BehaviorSubject(false),
});

export const injectAppInitialized$ = (): BehaviorSubject<boolean> => inject(APP_INITIALIZED);

export { injectAppInitialized$ as injectAppInitializedRoot };
