import { inject } from '@angular/core';
import { signalStore } from '@ngrx/signals';
import { withLoad } from '@wv/domains/shared/data-access';
import { type HallOfFameRow, SocialCompetitionService } from '@wv/social-trading/core/competitions';
import { map } from 'rxjs';

/** Those who have won the most, the best first. */
export const HallOfFameStore = signalStore(
  { providedIn: 'root' },
  withLoad({ ranking: [] as readonly HallOfFameRow[] }, () =>
    inject(SocialCompetitionService)
      .getHof()
      .pipe(map(({ data: ranking }) => ({ ranking }))),
  ),
);
