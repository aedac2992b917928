import { inject } from '@angular/core';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { type Observable, concatMap } from 'rxjs';
import type { AccountManagementPath } from './account-management-path';

/** Returns a function that begins a load, unless the client owes the risk questionnaire: that then leads back to `origin`. */
export function injectAfterRiskCheck() {
  const gate = inject(RBACheckService);
  const sidebar = inject(SidebarService);
  const status = inject(ExtendedProfileStore).profile()?.riskBasedStatus;
  return <Data>(origin: AccountManagementPath, load: () => Observable<Data>): Observable<Data> => {
    // The questionnaire opens on the page beneath.
    if (status === RiskBasedStatus.Mandatory) void sidebar.close();
    return gate.check(origin, status).pipe(concatMap(load));
  };
}
