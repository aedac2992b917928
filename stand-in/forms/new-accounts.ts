/*
 * Opens further real or demo accounts for a client who is logged in. For either kind, a GET checks
 * whether the client may have another account and returns a form of two pages, whose script
 * narrows down the types and leverages on offer. A POST or PUT checks that again, reads the
 * answers and opens the account. The new account goes into the client's list and to dealing, and
 * the response carries the replaced tokens.
 */
import type { Account, Client } from '../clients/clients.ts';
import { tokenRecord } from '../clients/sessions.ts';
import { type Area, Refusal, badInput } from '../gateway.ts';
import { doOnce } from '../once.ts';
import { type Form, field, form, heading, needed, next, options, page, readAnswers, rule, submit } from './describe.ts';

const base = '/pubapi/users/v2/registration/profile/account';
/**
 * Counted apart: a client with ten real accounts can still open five demo ones.
 */
const MOST = { real: 10, demo: 5 };
/**
 * Holds just the exceptions; any other currency gets 2 decimals when the account is opened.
 */
const decimals: Record<string, number> = { JPY: 0, HUF: 0 };

/** The plan and the highest leverage by the key of the account's type. */
const types = {
  standard: {
    plan: 'STANDARD',
    name: 'Standard',
    description: '<b>For most traders</b><ul><li>No commission</li><li>Spreads from 0.8 pips</li></ul>',
    leverage: 500,
  },
  micro: {
    plan: 'MICRO',
    name: 'Micro',
    description: '<b>For starting small</b><ul><li>1 lot is 1,000 units</li></ul>',
    leverage: 500,
  },
  'wv-zero': {
    plan: 'WV_ZERO',
    name: 'Zero',
    description: '<b>For active traders</b><ul><li>Spreads from 0</li><li>Commission for each lot</li></ul>',
    leverage: 200,
  },
  shares: {
    plan: 'SHARES',
    name: 'Shares',
    description: '<b>For owning shares</b><ul><li>Dividends</li><li>No leverage</li></ul>',
    leverage: 1,
  },
} as const;

/**
 * Gets its names and limits from the table above, without the plan, so that form and server agree
 * on the highest leverage. For "wv-zero" with its 200, leveragesOf offers 30, 100 and 200; for
 * "shares" it offers 1 alone, and before a type is chosen all from 30 to 500. Shares are left out
 * unless the platform is MT5. The keys are bare numbers as text, which open() turns back into
 * numbers.
 */
const script = `
  const names = ${JSON.stringify(Object.fromEntries(Object.entries(types).map(([key, { name, description, leverage }]) => [key, { name, description, leverage }])))};
  const leverages = [1, 30, 100, 200, 500];
  function accountTypes({ trading_platform_type: platform }) {
    return Object.keys(names)
      .filter((key) => platform === 'MT5' || key !== 'shares')
      .map((key) => ({ key, value: names[key].name, description: names[key].description }));
  }
  function leveragesOf({ account_type: type }) {
    const most = names[type] ? names[type].leverage : 500;
    return leverages.filter((one) => one <= most && (most > 1 ? one > 1 : true)).map((one) => ({ key: String(one), value: '1:' + one }));
  }
  function isDemoSum({ account_type: type }) { return type !== 'shares'; }
`;

/**
 * Lists that the script has to fill start out empty. The two kinds differ on the second page: a
 * real account asks for consent, a demo account for practice money. As readAnswers goes by this
 * description, each kind insists only on its own question.
 */
const describe = (isReal: boolean): Form =>
  form(
    [
      page(
        next,
        field('select', 'trading_platform_type', 'Platform', {
          value: 'MT5',
          ...needed('Choose a platform'),
          ...options(['MT5', 'MetaTrader 5'], ['MT4', 'MetaTrader 4']),
        }),
        field('radio_box', 'account_type', 'Account type', {
          ...needed('Choose a type'),
          options: [],
          js_options: { method: 'accountTypes', depends_on_fields: ['trading_platform_type'] },
        }),
      ),
      page(
        submit(isReal ? 'Open account' : 'Open demo account'),
        heading('Your account'),
        field('select', 'account_currency', 'Currency', {
          value: 'EUR',
          ...needed('Choose a currency'),
          ...options(['EUR', 'Euro'], ['USD', 'US dollar'], ['GBP', 'Pound sterling'], ['JPY', 'Yen']),
        }),
        field('select', 'account_leverage', 'Leverage', {
          ...needed('Choose a leverage'),
          options: [],
          js_options: { method: 'leveragesOf', depends_on_fields: ['account_type'] },
        }),
        ...(isReal
          ? [
              field(
                'checkbox',
                'agree_terms',
                'I have read the <a href="/terms" target="_blank">terms of business</a>',
                needed('Please agree to continue'),
              ),
            ]
          : [
              field('currency', 'balance', 'Practice money', {
                value: 10_000,
                decimals: 0,
                ...needed('Enter an amount', rule('min', 'At least 1', 1), rule('max', 'Up to 1,000,000', 1_000_000)),
              }),
            ]),
        field('text', 'account_name', 'Name (optional)', { validations: [rule('maxlength', 'At most 30 characters', 30)] }),
      ),
    ],
    script,
  );

/** Another account for a client. The submission may be a POST or a PUT. */
export const newAccounts: Area = (app, { clock, dealing, sessions }) => {
  // Real and demo accounts share this counter, and the first one opened gets 58,000,001. The ids
  // must not meet those of existing accounts, because books are looked up by id.
  let lastId = 58_000_000;
  const once = doOnce();

  const checkRight = (client: Client, isReal: boolean) => {
    // The state of the profile matters for real accounts alone; a demo account is held back by
    // nothing but the count below.
    if (isReal && client.registration === 'PENDING') throw new Refusal(400, 'profileIsNotCompleted');
    if (isReal && client.validation === 'Rejected') throw new Refusal(400, 'customerIsNotValidated');
    const count = client.accounts.filter(({ real }) => real === isReal).length;
    // The count is taken before the new account is added, so a client with five demo accounts is
    // refused the sixth.
    if (count >= MOST[isReal ? 'real' : 'demo']) {
      throw new Refusal(400, isReal ? 'containsMaxLimitOfRealAccount' : 'containsMaxLimitOfDemoAccount');
    }
  };

  const open = (client: Client, isReal: boolean, answers: Record<string, unknown>): void => {
    const type = types[answers.account_type as keyof typeof types];
    if (!type) throw badInput({ account_type: 'Choose one from the list' });
    const leverage = Number(answers.account_leverage);
    // Written as a negation so that NaN, from text that is no number, is refused too. For
    // "wv-zero" 200 passes and 201 doesn't.
    if (!(leverage >= 1 && leverage <= type.leverage)) throw badInput({ account_leverage: `Up to 1:${type.leverage}` });
    const currency = String(answers.account_currency);
    const account: Account = {
      id: ++lastId,
      name: String(answers.account_name || type.name),
      real: isReal,
      currency,
      decimals: decimals[currency] ?? 2,
      leverage,
      plan: type.plan,
      platform: answers.trading_platform_type === 'MT4' ? 'MT4' : 'MT5',
      role: null,
      readOnly: false,
      balance: isReal ? 0 : Number(answers.balance),
      credit: 0,
      opened: new Date(clock.now()).toISOString(),
    };
    // Both steps are needed: the list is what the limit is counted on, and dealing has to know the
    // account before it can be traded on.
    client.accounts.push(account);
    dealing.open(client, account);
  };

  for (const isReal of [true, false]) {
    const path = `${base}/${isReal ? 'real' : 'demo'}`;
    app.get(`${path}/web`, (request) => {
      checkRight(sessions.clientOf(request), isReal);
      return describe(isReal);
    });
    app.route({
      method: ['POST', 'PUT'],
      url: path,
      handler: (request) => {
        const client = sessions.clientOf(request);
        // The check stands inside the callback, right before the opening. Nothing is awaited
        // between the two, so two submissions can't both take the last free place.
        return once(client, request, () => {
          checkRight(client, isReal);
          open(client, isReal, readAnswers(request, describe(isReal)));
          // Tokens are replaced last, so a refused submission leaves the client with the present
          // ones.
          return { data: tokenRecord(sessions.replaceTokens(request)) };
        });
      },
    });
  }
};
