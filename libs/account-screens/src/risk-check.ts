import { inject } from '@angular/core';
import { RiskBasedStatus } from '@wv/domains/shared/config';
import { RBACheckService } from '@wv/domains/shared/data-access';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { type ExtendedProfile, ExtendedProfileStore } from '@wv/domains/shared/user';
import { type Observable, concatMap, of } from 'rxjs';
import type { AccountManagementPath } from './account-management-path';

/** Returns a function that begins a load, unless the client owes the risk questionnaire: that then leads back to `origin`. */
export function injectAfterRiskCheck() {
  const gate = inject(RBACheckService);
  const sidebar = inject(SidebarService);
  const profiles = inject(ExtendedProfileStore);
  const isOwed = (profile: ExtendedProfile | null) => profile?.riskBasedStatus === RiskBasedStatus.Mandatory;
  return <Data>(origin: AccountManagementPath, load: () => Observable<Data>): Observable<Data> => {
    const known = profiles.profile();
    return (isOwed(known) ? profiles.readCurrent() : of(known)).pipe(
      concatMap((profile) => {
        // The questionnaire opens on the page beneath.
        if (isOwed(profile)) void sidebar.close();
        return gate.check(origin, profile?.riskBasedStatus);
      }),
      concatMap(load),
    );
  };
}
