/*
 * Holds the password rules and the reset of a forgotten password. A POST mails a token to a known
 * address, and a PUT trades that token for a new password. The tokens live in memory, shared by
 * the two routes.
 */
import { randomUUID } from 'node:crypto';
import type { Client } from './clients.ts';
import { HOUR } from '../clock.ts';
import { field, form, needed, page, rule, submit } from '../forms/describe.ts';
import { type Area, Refusal, badInput, bodyOf, readText } from '../gateway.ts';

const PASSWORD_RULES = [
  { value: '^.{8,15}$', message: '8 to 15 characters' },
  { value: '[a-z]', message: 'A lower-case letter' },
  { value: '[A-Z]', message: 'A capital letter' },
  { value: '[0-9]', message: 'A digit' },
];
/**
 * Returns the message of the first broken rule, or undefined if the password passes. 'short' fails
 * on length, 'Another-1' passes.
 */
export const checkPassword = (password: string): string | undefined =>
  PASSWORD_RULES.find(({ value }) => !new RegExp(value).test(password))?.message;

/**
 * Sends the same rules to the form that `checkPassword` applies, so the two can't drift apart.
 */
export const choosePassword = (label: string) =>
  field('password', 'password', label, { ...needed('Choose a password'), bullet_validations: PASSWORD_RULES });
/**
 * The rule refers to the field named 'password', so it needs `choosePassword` on the same page.
 */
export const repeatPassword = (name = 'password_confirmation') =>
  field(
    'password',
    name,
    'Repeat the new password',
    needed('Repeat the new password', rule('equalTo', "The passwords don't match", 'password')),
  );

/** A forgotten password: an address gets a link, and the link a new password. */
export const passwords: Area = (app, { clients, clock, mails, sessions }) => {
  const base = '/pubapi/users/v1/user/profile/password/reset';
  const tokens = new Map<string, { email: string; ends: number }>();

  const next = { ...submit('Continue'), action: 'Submit' }; // some forms write it like this
  const addressForm = form([page(next, field('email', 'email', 'E-mail', needed('Enter your e-mail address')))]);
  const passwordForm = form([page(next, choosePassword('New password'), repeatPassword('confirm_password'))]);
  // The token only selects the form here; whether it is valid is decided by the PUT.
  app.get(`${base}/web`, (request) => ((request.query as { token?: string }).token ? passwordForm : addressForm));

  // The answer is the same for every address, so it doesn't reveal who is a client.
  app.post(base, (request) => {
    // Lower-casing lets any spelling match, provided that the clients' own addresses are in lower
    // case.
    const email = readText(bodyOf(request), 'email').toLowerCase();
    if (clients.some((client) => client.email === email)) {
      const token = randomUUID();
      tokens.set(token, { email, ends: clock.now() + HOUR });
      mails.push({ to: email, subject: 'Choose a new password', text: `/forgot/password?token=${token}` });
    }
    return { data: {} };
  });

  app.put(base, (request) => {
    const body = bodyOf(request);
    const token = readText(body, 'token');
    const known = tokens.get(token);
    if (!known) throw new Refusal(400, 'tokenNotFound');
    if (known.ends < clock.now()) throw new Refusal(400, 'tokenExpired');
    const password = readText(body, 'password');
    const fault = checkPassword(password);
    if (fault) throw badInput({ password: fault });
    // Deleted only after the password has passed, so a refused password can be corrected with the
    // same link. A second use after success ends in 'tokenNotFound'.
    tokens.delete(token);
    // Several clients may share an address, and all of them get the new password.
    const owners: Client[] = clients.filter(({ email }) => email === known.email);
    for (const client of owners) client.password = password;
    sessions.expire(known.email, 'session');
    return { data: {} };
  });
};
