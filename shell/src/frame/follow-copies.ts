import { Injector, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import { UserStore } from '@wv/domains/shared/user';
import { delay, filter, take } from 'rxjs';

/** In ms: at the start the page has other things to load. */
const TIME_TO_SETTLE = 3000;

/** Those who have an account for copies hear of a copy's end on every page. Needs an injection context. */
export function followCopies(): void {
  const [injector, { accounts }] = [inject(Injector), inject(UserStore)];
  const isInvestor = computed(() =>
    accounts().some(({ socialTradingStatus }) => socialTradingStatus === SocialTradingStatus.Investor),
  );
  toObservable(isInvestor)
    .pipe(filter(Boolean), take(1), delay(TIME_TO_SETTLE), takeUntilDestroyed())
    .subscribe(async () => {
      const { startCopiesWatch } = await import('./copies-watch');
      startCopiesWatch(injector);
    });
}
