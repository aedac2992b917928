import { type Injector, runInInjectionContext } from '@angular/core';
import { Router, type UrlTree } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { valuesOf } from '@wv/core/util';
import { EligibilityFlag, EligibilityFlagAction, EligibilityStore } from '@wv/domains/shared/user';
import { filter, firstValueFrom, race, timer } from 'rxjs';
import { MENU, entryOf } from './menu';

/** In ms: a page says itself what the gateway refuses, so nobody waits longer for the gateway's word. */
const LONGEST_QUESTION = 3000;

/**
 * Whether a client may use the page at an address, whichever way they came. Where a step is missing, they are led to it. The
 * loyalty programme's own pages tell anyone who follows a link why it is closed.
 */
export async function mayOpen(url: string, injector: Injector): Promise<boolean | UrlTree> {
  // The store asks the gateway from now on: the menu needs the answer on every page.
  const [router, eligibility] = [injector.get(Router), injector.get(EligibilityStore)];
  const feature = entryOf(url, MENU)?.feature;
  if (!feature) return true;
  const known$ = valuesOf(eligibility.eligibilityFlags, injector).pipe(filter(Boolean));
  const flags = await firstValueFrom(race(known$, timer(LONGEST_QUESTION)));
  if (typeof flags === 'number') return true;

  const action = eligibility.getEligibilityAction(feature);
  if (eligibility.isEligibleFor(feature) && !action) return true;
  if (feature === EligibilityFlag.LoyaltyProgram && !router.navigated) return true;
  if (action === EligibilityFlagAction.VerifyAccount) return router.createUrlTree([`/${PATHS.profileValidate}`]);
  if (action) void import('./switch-to-real').then((file) => runInInjectionContext(injector, file.offerSwitchToReal));
  return router.navigated ? false : router.createUrlTree([`/${PATHS.home}`]);
}
