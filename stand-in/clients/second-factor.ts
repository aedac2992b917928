/*
 * Adds a second factor in two steps: a POST starts a method and hands out its code or secret, and
 * a verify request with the right code makes it the client's factor. Between the two, the method
 * waits in a map, and the client's current factor stays in force.
 */
import { CODE, type Client } from './clients.ts';
import { type Area, Refusal, badInput, bodyOf, readText } from '../gateway.ts';

const METHODS = ['APPLICATION', 'EMAIL', 'SMS'] as const;
type Method = (typeof METHODS)[number];

/** Lets a client add a second factor to the log-in. */
export const secondFactor: Area = (app, { mails, sessions }) => {
  const base = '/pubapi/users/v1/authentication/multi-factor-authentication';
  // One method per client: starting another replaces the one that was waiting.
  const started = new Map<Client, Method>();
  const readMethod = (value: unknown): Method => {
    const method = METHODS.find((each) => each === value);
    if (!method) throw badInput({ method: `One of ${METHODS.join(', ')}` });
    return method;
  };

  app.get(base, (request) => {
    const { secondFactor: chosen } = sessions.clientOf(request);
    // The chosen method is enabled but not editable; the others are the reverse.
    const methods = METHODS.map((method) => [method, { enabled: method === chosen, editable: method !== chosen }]);
    return {
      data: {
        mfaRequired: !!chosen,
        mfaType: chosen,
        inGracePeriod: null,
        gracePeriodExpiration: null,
        mfaMethods: Object.fromEntries(methods),
      },
    };
  });
  app.post(base, (request) => {
    const client = sessions.clientOf(request);
    const method = readMethod(bodyOf(request).method);
    started.set(client, method);
    // SMS codes go out through `mails` as well; only 'APPLICATION' gets a secret in the answer
    // instead.
    if (method !== 'APPLICATION') mails.push({ to: client.email, subject: 'Your code', text: CODE });
    return { data: { secretCode: method === 'APPLICATION' ? 'JBSWY3DPEHPK3PXP' : null } };
  });
  app.post(`${base}/:method/verify`, (request) => {
    const client = sessions.clientOf(request);
    const method = readMethod((request.params as { method: string }).method);
    // The method in the path must be the one started last. A wrong code leaves it waiting, so the
    // client can try again.
    if (started.get(client) !== method) throw new Refusal(400, 'failedToUpdateMfaPreference');
    if (readText(bodyOf(request), 'code') !== CODE) throw new Refusal(400, 'failedToValidateMfaSoftwareCode');
    client.secondFactor = method;
    return { data: { mfaType: method, mfaRequired: true } };
  });
};
