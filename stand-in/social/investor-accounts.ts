import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { field, form, needed, page, paragraph, readAnswers, rule, submit } from '../forms/describe.ts';
import { Refusal, bodyOf } from '../gateway.ts';
import { doOnce } from '../once.ts';
import type { World } from '../world.ts';
import { openAccount, openedRecord } from './accounts.ts';
import { refuse, refuseField } from './refusals.ts';
import { isAbuser, isVerified, mayCopy } from './rights.ts';
import type { Social } from './social.ts';

const investorForm = form(
  [
    page(
      submit('Open account'),
      paragraph('Copies run on an account of their own, apart from your trades. Only what you move there can be invested.'),
      field('toggle_prompt', 'partner_code_prompt', 'I have a partner code', { value: false }),
      field('text', 'partner_code', 'Partner code', {
        validations: [rule('minlength', 'At least 4 characters', 4), rule('maxlength', 'At most 12 characters', 12)],
        js_visibility: { method: 'hasPartner', depends_on_fields: ['partner_code_prompt'] },
      }),
      field('checkbox', 'agree_terms', 'I accept the <a href="/terms" target="_blank">terms for investors</a>', {
        value: false,
        ...needed('Please agree to continue'),
      }),
    ),
  ],
  'function hasPartner({ partner_code_prompt: isAsked }) { return !!isAsked; }',
);

/** Investor accounts: who may have one, and how it is opened. */
export function investorRoutes(app: FastifyInstance, base: string, world: World, { copies }: Social): void {
  const { sessions } = world;
  const once = doOnce();
  const mayInvest = (client: Client) => {
    if (isAbuser(client)) throw new Refusal(400, 'blacklistedEmail');
    if (!isVerified(client)) throw new Refusal(400, 'customerIsNotValidated');
    if (!client.accounts.some(({ real, role }) => real && !role)) throw new Refusal(400, 'containsNoRealAccount');
    if (!mayCopy(client)) throw refuse('CountryIneligible');
    if (copies.investorBook(client)) throw new Refusal(400, 'existingActiveSocialAccount');
  };
  const invest = (request: FastifyRequest, client: Client) => {
    const { account } = openAccount(world, client, { name: 'Investor account', role: 'INVESTOR' });
    return { tokens: sessions.replaceTokens(request), account };
  };
  app.get(`${base}/investor-registration/fields`, (request) => {
    mayInvest(sessions.clientOf(request));
    return investorForm;
  });
  app.post(`${base}/investor-registration`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      mayInvest(client);
      if (!bodyOf(request).agree_terms) throw refuseField('agree_terms', 'Please agree to continue');
      const { partner_code: code } = readAnswers(request, investorForm);
      if (code && !/^[A-Z0-9]{4,12}$/i.test(String(code))) throw refuseField('partner_code', 'We don’t know this partner code');
      const { tokens, account } = invest(request, client);
      return { data: openedRecord(tokens, account) };
    });
  });
  app.post(`${base}/accounts/investors`, (request) => {
    const client = sessions.clientOf(request);
    return once(client, request, () => {
      mayInvest(client);
      const { tokens, account } = invest(request, client);
      return { data: { ...tokens, login: account.id } };
    });
  });
}
