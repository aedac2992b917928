/*
 * Joins the form areas into one by handing each of them the same app and world in turn, so a new
 * area's routes exist only once it stands in this list.
 */
import type { Area } from '../gateway.ts';
import { accountSettings } from './account-settings.ts';
import { everyElement } from './every-element.ts';
import { newAccounts } from './new-accounts.ts';
import { places } from './places.ts';
import { profileCompletion } from './profile-completion.ts';
import { questionnaires } from './questionnaires.ts';
import { registration } from './registration.ts';

/** Forms that the gateway describes, and what becomes of their answers. */
export const forms: Area = (...world) => {
  for (const area of [accountSettings, newAccounts, places, profileCompletion, questionnaires, registration, everyElement])
    area(...world);
};
