/*
 * Turns clients and accounts into the answers of the profile routes, and stores settings for each
 * client. The short profile and the extended one are built from the same two mappings, so a field
 * added there appears in both. Clients are read afresh on each request, which is why a changed
 * language shows up at once. Settings are kept apart from the client, in a map that lasts as long
 * as these routes.
 */
import type { Account, Client } from './clients.ts';
import { type Area, Refusal, bodyOf, readText } from '../gateway.ts';

const users = '/pubapi/users/v1';

/**
 * The doubled backslash yields a single one: a demo account in EUR has the group `demo\EUR`.
 */
const accountOf = (account: Account) => ({
  account_id: account.id,
  account_name: account.name,
  server_info: { id: account.real ? 1 : 2, name: account.real ? 'Live 1' : 'Demo 1', platform_type: account.platform },
  is_read_only: account.readOnly,
  group: `${account.real ? 'real' : 'demo'}\\${account.currency}`,
  currency: { code: account.currency, decimal_digits: account.decimals },
  leverage: account.leverage,
  account_type: account.plan,
  social_trading_status: account.role,
  registration_date: account.opened,
});

/**
 * Holds the fields common to both profiles. The registration date is the same for every client.
 */
const profileOf = (client: Client) => ({
  email: client.email,
  preferred_language: client.language,
  profile_id: client.profileId,
  brand_name: client.brand,
  country: client.country,
  country_name: client.countryName,
  agree_promo: client.agreePromo,
  is_professional_client: client.professional,
  registration_status: client.registration,
  registration_date: '2024-02-19T09:12:45.000Z',
  has_deposits: client.hasDeposits,
  w8Ben_status: client.w8ben,
  segments: client.segments,
});

/** By the country of the client: street, number, postal code and city. */
const ADDRESSES: Record<string, [string, string, string, string]> = {
  DE: ['Lindenweg', '12', '10115', 'Berlin'],
  AE: ['Al Wasl Road', '8', '00000', 'Dubai'],
  TH: ['Sukhumvit Road', '21', '10110', 'Bangkok'],
};

/**
 * A country without an entry gets the German address, whose `full` reads 'Lindenweg 12, 10115
 * Berlin'.
 */
function addressOf({ country }: Client) {
  const [street_name, street_number, zip_code, city] = ADDRESSES[country] ?? ADDRESSES.DE;
  return { full: `${street_name} ${street_number}, ${zip_code} ${city}`, street_name, street_number, city, zip_code };
}

/**
 * Extends the short profile with statuses, personal details and what may be done with each
 * account.
 */
function extendedOf(client: Client) {
  const { prefix, local, verified } = client.phone;
  // An account with a role can't be closed or have its leverage changed. For example, a real,
  // read-only account with the role 'COMPETITION' allows only a new name, plus the admin fees if
  // the client is 'ISLAMIC'. That last flag depends on the client, so it is equal for all of their
  // accounts.
  const extended = (account: Account) => ({
    ...accountOf(account),
    eligible_actions: {
      close_account: !account.role,
      update_account_name: true,
      update_password: !account.readOnly,
      update_read_only_password: !account.readOnly,
      set_balance: !account.real,
      change_leverage: !account.role && account.plan !== 'SHARES',
      admin_fees: client.islamic === 'ISLAMIC',
      transaction_history: account.real && account.role !== 'COMPETITION',
    },
  });
  // Personal details are null as a whole while registration is 'PENDING', so readers must test for
  // that first. The phone prefix is expected without a plus sign, as it is added here: '49' and
  // '1701' give '+491701'.
  return {
    ...profileOf(client),
    islamic_status: client.islamic,
    risk_based_status: client.riskBased,
    crs_status: client.crs,
    mifir_status: client.mifir,
    personal_info:
      client.registration === 'PENDING'
        ? null
        : {
            place_of_birth: client.countryName,
            name: {
              title: null,
              first_name: client.firstName,
              middle_name: null,
              last_name: client.lastName,
              native_first_name: null,
              native_last_name: null,
            },
            date_of_birth: client.birthday,
            address: {
              ...addressOf(client),
              building_name: null,
              building_number: null,
              po_box: null,
              country: client.countryName,
            },
            phone: {
              phone_number: `+${prefix}${local}`,
              region_code: client.country,
              prefix,
              local,
              verification_status: verified ? 'VERIFIED' : 'NOT_VERIFIED',
            },
            qq: null,
            forms_1042S: client.professional
              ? [
                  { year: 2024, tax_percent: 15 },
                  { year: 2025, tax_percent: 30 },
                ]
              : null,
          },
    real_accounts: client.accounts.filter(({ real }) => real).map(extended),
    demo_accounts: client.accounts.filter(({ real }) => !real).map(extended),
  };
}

/** What the gateway knows about a client: profile and settings. */
export const profile: Area = (app, { clock, sessions }) => {
  // Keyed by the client object itself, so it relies on `clientOf` returning the same object for
  // the same client.
  const settings = new Map<Client, { created_at: string; updated_at: string; settings: object }>();

  app.get(`${users}/profile`, (request) => {
    const client = sessions.clientOf(request);
    const accounts = (real: boolean) => client.accounts.filter((account) => account.real === real).map(accountOf);
    return { data: { ...profileOf(client), real_accounts: accounts(true), demo_accounts: accounts(false) } };
  });
  app.get(`${users}/profile/extended`, (request) => ({ data: extendedOf(sessions.clientOf(request)) }));

  app.get(`${users}/profile/user-configurations`, (request) => {
    const stored = settings.get(sessions.clientOf(request));
    // Nothing is stored until the first PUT or PATCH, and until then the client gets a 404 rather
    // than empty settings.
    if (!stored) throw new Refusal(404, 'notFound');
    return { data: stored };
  });
  app.put(`${users}/user/profile/preferred-language`, (request) => {
    // Writes to the client itself, so other code that reads its language sees the change too.
    sessions.clientOf(request).language = readText(bodyOf(request), 'preferredLanguage');
    return { data: {} };
  });
  // Both methods share one handler and differ only in what they keep of the earlier settings.
  for (const method of ['PUT', 'PATCH'] as const) {
    app.route({
      method,
      url: `${users}/profile/user-configurations`,
      handler: (request) => {
        const client = sessions.clientOf(request);
        const before = settings.get(client);
        const now = new Date(clock.now()).toISOString();
        // A PATCH before anything is stored keeps undefined, which spreads to nothing.
        const kept = method === 'PATCH' ? before?.settings : {};
        // The merge is shallow. With {a: 1, b: 2} stored and {b: 3} sent, PATCH gives {a: 1, b: 3}
        // and PUT gives {b: 3}; a nested object is replaced whole. The creation time survives both
        // methods.
        const stored = { created_at: before?.created_at ?? now, updated_at: now, settings: { ...kept, ...bodyOf(request) } };
        settings.set(client, stored);
        return { data: stored };
      },
    });
  }
};
