import { Service, inject } from '@angular/core';
import { startEffects } from '@wv/social-trading/core/gateway';
import { EnsurerService } from '@wv/social-trading/core/shell';
import { injectInvestorOpening } from './investor-opening';
import { injectMoneyReading } from './money-reading';
import { injectPhoneCalls } from './phone-calls';
import { injectProfileChanges } from './profile-changes';
import { injectUserLoading } from './user-loading';

/** Handles the events that read or change the client's record at the social-trading gateway. */
@Service()
export class UserEffects {
  constructor() {
    if (!inject(EnsurerService).ensureSingleton('UserEffects')) return;
    startEffects(
      ...injectUserLoading(),
      ...injectProfileChanges(),
      ...injectInvestorOpening(),
      ...injectMoneyReading(),
      ...injectPhoneCalls(),
    );
  }
}
