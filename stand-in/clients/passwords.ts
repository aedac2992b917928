import { randomUUID } from 'node:crypto';
import type { Client } from './clients.ts';
import { HOUR } from '../clock.ts';
import { type Area, Refusal, badInput, bodyOf, readText } from '../gateway.ts';

export const PASSWORD_RULES = [
  { value: '^.{8,15}$', message: '8 to 15 characters' },
  { value: '[a-z]', message: 'A lower-case letter' },
  { value: '[A-Z]', message: 'A capital letter' },
  { value: '[0-9]', message: 'A digit' },
];
export const checkPassword = (password: string): string | undefined =>
  PASSWORD_RULES.find(({ value }) => !new RegExp(value).test(password))?.message;

const button = { elements: [{ type: 'button', action: 'Submit', label: 'Continue' }] };
const form = (...elements: object[]) => ({
  sections: [{ pages: [{ rows: [...elements.map((element) => ({ elements: [element] })), button] }] }],
});
const needed = (message: string) => [{ name: 'required', value: '', message }];

/** A forgotten password: an address gets a link, and the link a new password. */
export const passwords: Area = (app, { clients, clock, mails, sessions }) => {
  const base = '/pubapi/users/v1/user/profile/password/reset';
  const tokens = new Map<string, { email: string; ends: number }>();

  app.get(`${base}/web`, (request) =>
    (request.query as { token?: string }).token
      ? form(
          {
            type: 'password',
            name: 'password',
            label: 'New password',
            required: true,
            validations: needed('Choose a password'),
            bullet_validations: PASSWORD_RULES,
          },
          {
            type: 'password',
            name: 'confirm_password',
            label: 'Repeat the new password',
            required: true,
            validations: [
              ...needed('Repeat the new password'),
              { name: 'equalTo', value: 'password', message: "The passwords don't match" },
            ],
          },
        )
      : form({ type: 'email', name: 'email', label: 'E-mail', required: true, validations: needed('Enter your e-mail address') }),
  );

  // The answer is the same for every address, so it doesn't reveal who is a client.
  app.post(base, (request) => {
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
    tokens.delete(token);
    const owners: Client[] = clients.filter(({ email }) => email === known.email);
    for (const client of owners) client.password = password;
    sessions.expire(known.email, 'session');
    return { data: {} };
  });
};
