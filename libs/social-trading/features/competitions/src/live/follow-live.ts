import { DestroyRef, inject } from '@angular/core';
import { CompetitionWatch, CompetitionsLiveSocket } from '@wv/social-trading/core/live-competitions';

/** For every page of the competitions: what happens to any of them while the client looks. */
export function followLive(): void {
  inject(CompetitionWatch);
  inject(DestroyRef).onDestroy(inject(CompetitionsLiveSocket).follow('competitions'));
}
