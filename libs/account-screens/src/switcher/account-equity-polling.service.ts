import { DestroyRef, Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Logger } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { EMPTY, catchError, switchMap, timer } from 'rxjs';

/** In ms. */
const INTERVAL = 60_000;

/** Keeps the figures of all accounts current as long as the page lives that provides it. */
@Service({ autoProvided: false })
export class AccountEquityPollingService {
  private readonly user = inject(UserStore);
  private readonly logger = inject(Logger);
  private readonly lifetime = inject(DestroyRef);
  private hasStarted = false;

  startPolling(): void {
    if (this.hasStarted) return;
    this.hasStarted = true;
    const refresh = () =>
      this.user.refreshFinancialData().pipe(
        catchError((error) => {
          this.logger.error('Error while refreshing accounts equity.', error);
          return EMPTY;
        }),
      );
    timer(0, INTERVAL).pipe(switchMap(refresh), takeUntilDestroyed(this.lifetime)).subscribe();
  }
}
