import { type Signal, linkedSignal } from '@angular/core';
import type { Phase } from '@wv/domains/shared/data-access';

/** While something that has failed is tried again, its failure stays in sight, and so does "Refresh". */
export const keepFailure = (phase: Signal<Phase>): Signal<Phase> =>
  linkedSignal<Phase, Phase>({
    source: phase,
    computation: (now, last) => (now === 'loading' && last?.value === 'failed' ? 'failed' : now),
  }).asReadonly();
