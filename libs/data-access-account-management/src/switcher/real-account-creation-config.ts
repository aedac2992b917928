import { InjectionToken, type WritableSignal, signal } from '@angular/core';

/** Values that another feature has already chosen for the real account that the client is about to open. */
export interface RealAccountChoice {
  platformType: string;
  accountType: string;
}

/** Set before the form of a real account is opened, which takes it and opens on its second page. */
export const RealAccountCreationConfig = new InjectionToken<WritableSignal<RealAccountChoice | null>>(
  'RealAccountCreationConfig',
  { providedIn: 'root', factory: () => signal(null) },
);
