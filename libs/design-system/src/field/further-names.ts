// Offered to applications that are built elsewhere; no page here needs these.
import { type Signal, inject } from '@angular/core';
import { INPUT_IS_FOCUSED_OBSERVER } from './focus-observer';

export * from './focus-observer';

export const injectFocusObserver = (): Signal<boolean> => inject(INPUT_IS_FOCUSED_OBSERVER);
