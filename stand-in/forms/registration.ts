/*
 * Opens an account in two steps. The posted form is read by the same description that the page
 * gets, and the new client then waits under a random token that goes out by mail. Posting that
 * token back moves the client into the shared list of clients and logs them in through enter.
 * Until then the rest of the world does not find them in that list. A separate route checks phone
 * numbers and stores nothing.
 */
import { randomUUID } from 'node:crypto';
import { type Client, newClient } from '../clients/clients.ts';
import { DAY } from '../clock.ts';
import { enter } from '../clients/entry.ts';
import { type Area, Refusal, badInput, bodyOf } from '../gateway.ts';
import { checkPassword, choosePassword } from '../clients/passwords.ts';
import { callingCodes, countries, countryOptions } from './countries.ts';
import { field, form, needed, page, readAnswers, rule, submit } from './describe.ts';

const users = '/pubapi/users/v1';
const base = `${users}/registration/profile/basic`;

/**
 * The pattern counts spaces as well: 5 to 15 characters, each a digit or a space.
 */
const phone = {
  country_calling_code: { name: 'country_calling_code', value: 'DE', options: callingCodes },
  phone_number: { name: 'phone_number', value: '' },
  required: true,
  validations: { default: [rule('required', 'Enter your phone number'), rule('regex', 'Digits only', '^[0-9 ]{5,15}$')] },
};

const registrationForm = form([
  page(
    submit('Open an account'),
    [
      field('text', 'first_name', 'First name', needed('Enter your first name')),
      field('text', 'last_name', 'Last name', needed('Enter your last name')),
    ],
    field('select', 'country', 'Country of residence', {
      value: 'DE',
      searchable: true,
      ...needed('Choose a country'),
      ...countryOptions,
    }),
    field('email', 'email', 'E-mail', {
      keyboard_type: 'email',
      ...needed('Enter your e-mail address', rule('email', 'Enter a valid e-mail address')),
    }),
    field('phone', 'phone', 'Phone', phone),
    choosePassword('Password'),
    field('checkbox', 'agree_promo', 'Send me news and offers'),
    field(
      'checkbox',
      'agree_terms',
      'I have read the <a href="/terms" target="_blank">terms</a> and the risk warning',
      needed('Please agree to continue'),
    ),
  ),
]);

/** A new client: the form, the link that confirms the address, and the check of phone numbers. */
export const registration: Area = (app, world) => {
  const { clients, clock, mails } = world;
  const waiting = new Map<string, { client: Client; ends: number }>();

  app.get(`${base}/web`, () => registrationForm);
  app.post(base, (request) => {
    const answers = readAnswers(request, registrationForm);
    // Compared and stored in lower case, so that spellings which differ only in capitals belong to
    // one account.
    const email = String(answers.email).toLowerCase();
    if (clients.some((client) => client.email === email))
      throw badInput({ email: 'There is already an account with this address. Log in instead.' });
    if (email.endsWith('@blocked.example')) throw new Refusal(400, 'blacklistedEmail');
    const fault = checkPassword(String(answers.password));
    if (fault) throw badInput({ password: fault });
    // An unknown code falls back to the first country of the list.
    const [country, countryName] = countries.find(([code]) => code === answers.country) ?? countries[0];
    // The country of the phone is chosen apart from the country of residence. Its code is looked
    // up to get the numeric prefix, which is 49 when no country matches.
    const { country_calling_code: code, phone_number: local } = answers.phone as Record<string, string>;
    const client = newClient({
      email,
      password: String(answers.password),
      firstName: String(answers.first_name),
      lastName: String(answers.last_name),
      country,
      countryName,
      phone: { prefix: countries.find(([key]) => key === code)?.[2] ?? 49, local, verified: false },
      agreePromo: answers.agree_promo === true,
    });
    const token = randomUUID();
    waiting.set(token, { client, ends: clock.now() + DAY });
    mails.push({ to: email, subject: 'Confirm your address', text: `/register/profile-validated?token=${token}` });
    return { data: {} };
  });

  // The link from the mail: it creates the client and logs them in at once.
  app.post(`${base}/:token`, (request, reply) => {
    const { token } = request.params as { token: string };
    const found = waiting.get(token);
    if (!found) throw new Refusal(400, 'tokenNotFound');
    // A link still works at the exact moment in which it ends. An expired one stays in waiting, so
    // trying it again gives tokenExpired and not tokenNotFound.
    if (found.ends < clock.now()) throw new Refusal(400, 'tokenExpired');
    // From here on the link is used up: a second try ends in tokenNotFound.
    waiting.delete(token);
    // Has to look again, because the check at registration does not see clients who are still
    // waiting. Two forms with the same address can wait side by side, and the first link used
    // wins.
    if (clients.some(({ email }) => email === found.client.email)) throw new Refusal(400, 'profileAlreadyExists');
    clients.push(found.client);
    return enter(world, request, reply, found.client);
  });

  // Numbers with 000 are refused, those with 999 meet a fault of the gateway.
  app.post(`${users}/phone/validation`, (request) => {
    const { phone_number: number = '' } = (bodyOf(request).phone ?? {}) as { phone_number?: string };
    if (number.includes('000')) throw badInput({ phone: 'This phone number is not in service' });
    // Comes second, so a number with both, such as 000999, is refused as bad input.
    if (number.includes('999')) throw new Refusal(503, 'internalServerError');
    return { data: {} };
  });
};
