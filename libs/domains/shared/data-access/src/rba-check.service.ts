import { Service, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import { EMPTY, type Observable, of } from 'rxjs';

/** Sends a client who still owes the risk assessment to its form, before certain actions on accounts. */
@Service()
export class RBACheckService {
  private readonly router = inject(Router);
  private readonly origin = signal<string | undefined>(undefined);

  /** Where the form leads back to. */
  get returnUrl(): string | undefined {
    return this.origin();
  }

  /** True lets the action begin; without a value the client is on the form instead. */
  check(returnUrl: string, status: RiskBasedStatus | null | undefined): Observable<true> {
    if (status !== RiskBasedStatus.Mandatory) return of(true);
    this.origin.set(returnUrl);
    void this.router.navigateByUrl(`/${PATHS.riskForm}`);
    return EMPTY;
  }

  resetOrigin(): void {
    this.origin.set(undefined);
  }
}
