/*
 * Asks a client for birth, citizenship and address, and marks the registration as completed. The
 * form is described afresh for each request, since its age limit follows the clock and its values
 * follow what the client has entered so far. Unfinished answers stay in kept from the PUT to state
 * until the final PUT succeeds and removes them.
 */
import type { Client } from '../clients/clients.ts';
import { type Area, badInput, bodyOf } from '../gateway.ts';
import { countryOptions } from './countries.ts';
import { type Form, field, form, heading, needed, next, page, readAnswers, rule, submit } from './describe.ts';

const base = '/pubapi/users/v2/user/profile';
const ADULT = 18;

/** With the answers that the client has given so far. */
function describe(given: Record<string, unknown>, now: Date): Form {
  // The year goes back by 18, month and day are copied from the ISO date: on 2024-06-14 this gives
  // 2006-06-14. Both parts are in UTC, so they cannot come from different days.
  const lastBirthday = `${now.getUTCFullYear() - ADULT}${now.toISOString().slice(4, 10)}`;
  // An earlier answer becomes the value; more is spread last and would override it.
  const ask = (type: string, name: string, label: string, more: object) =>
    field(type, name, label, { value: given[name], ...more });
  return form([
    page(
      next,
      heading('About you'),
      ask('date', 'date_of_birth', 'Date of birth', {
        ...needed(
          'Enter your date of birth',
          rule('date', 'This date does not exist'),
          rule('beforeThanOrEqualToDate', `You have to be at least ${ADULT}`, lastBirthday),
        ),
        date_max: lastBirthday,
      }),
      ask('select', 'country_of_birth', 'Country of birth', {
        searchable: true,
        ...needed('Choose a country'),
        ...countryOptions,
      }),
      ask('multi_select', 'citizenships', 'Citizenship', { max_length: 3, ...needed('Choose a country'), ...countryOptions }),
    ),
    page(
      submit('Continue'),
      heading('Where you live'),
      ask('text', 'street_name', 'Street', needed('Enter a street')),
      ask('text', 'street_number', 'House number', needed('Enter a number')),
      ask(
        'text',
        'zip_code',
        'Postal code',
        needed('Enter a code', rule('regex', 'Letters and digits only', '^[A-Za-z0-9 -]+$')),
      ),
      ask('text', 'city', 'City', needed('Enter a city')),
    ),
  ]);
}

/** What clients tell us after registering. They may be interrupted: what they have entered so far is kept. */
export const profileCompletion: Area = (app, { clock, sessions }) => {
  const kept = new Map<Client, Record<string, unknown>>();
  const describeFor = (client: Client) => describe(kept.get(client) ?? {}, new Date(clock.now()));

  app.get(`${base}/advanced/web`, (request) => describeFor(sessions.clientOf(request)));
  app.put(`${base}/state`, (request) => {
    // Replaces the earlier state as a whole, so a field that this body leaves out is forgotten.
    kept.set(sessions.clientOf(request), bodyOf(request));
    return { data: {} };
  });
  app.put(`${base}/advanced`, (request) => {
    const client = sessions.clientOf(request);
    const answers = readAnswers(request, describeFor(client));
    if (String(answers.city).toLowerCase() === 'atlantis') throw badInput({ city: "We can't find this city" });
    // The client changes only after both checks have passed, so a refused form leaves the kept
    // answers in place for another try.
    client.birthday = String(answers.date_of_birth);
    client.registration = 'COMPLETED';
    kept.delete(client);
    return { data: {} };
  });
};
