/** All test users have this one. */
export const PASSWORD = 'Trade-2026';
/** Every code that the gateway "sends" by e-mail or text message, or that an authenticator application would show. */
export const CODE = '246810';

export interface Account {
  id: number;
  name: string;
  real: boolean;
  currency: string;
  decimals: number;
  leverage: number;
  plan: string;
  platform: 'MT4' | 'MT5';
  /** The part of the account in social trading. */
  role: 'COMPETITION' | 'STRATEGY_MANAGER' | 'INVESTOR' | null;
  readOnly: boolean;
  balance: number;
  credit: number;
  opened: string;
}

export interface Client {
  /** What this test user is for. */
  about: string;
  profileId: number;
  email: string;
  password: string;
  firstName: string;
  lastName: string;
  brand: string;
  country: string;
  countryName: string;
  language: string;
  phone: { prefix: number; local: string; verified: boolean };
  birthday: string;
  accounts: Account[];
  agreePromo: boolean;
  professional: boolean;
  hasDeposits: boolean;
  segments: string[];
  registration: 'COMPLETED' | 'PENDING' | 'NOT_APPLICABLE';
  crs: 'NOT_APPLICABLE' | 'NOT_ALLOWED' | 'ELIGIBLE';
  islamic: 'NOT_APPLICABLE' | 'ELIGIBLE' | 'UNDER_PROGRESS' | 'ISLAMIC';
  mifir: 'NOT_APPLICABLE' | 'ELIGIBLE';
  riskBased: 'NOT_APPLICABLE' | 'COMPLETED' | 'MANDATORY' | 'OPTIONAL';
  w8ben: 'NOT_APPLICABLE' | 'NOT_SIGNED' | 'SIGNED' | 'IS_REQUIRED' | 'ELIGIBLE';
  validation: 'Started' | 'NotStarted' | 'WaitingForClarification' | 'Validated' | 'Rejected';
  validationFlow: string;
  secondFactor: 'EMAIL' | 'APPLICATION' | 'SMS' | null;
  /** The refusal that meets even the right password. */
  refused: string | null;
}

let nextProfile = 700_101;
const client = (email: string, name: string, about: string, changes: Partial<Client> = {}): Client => {
  const [firstName, ...lastNames] = name.split(' ');
  return {
    about,
    profileId: nextProfile++,
    email: `${email}@example.com`,
    password: PASSWORD,
    firstName,
    lastName: lastNames.join(' '),
    brand: 'wv',
    country: 'DE',
    countryName: 'Germany',
    language: 'en',
    phone: { prefix: 49, local: '1512345678', verified: true },
    birthday: '1988-04-12',
    accounts: [],
    agreePromo: true,
    professional: false,
    hasDeposits: true,
    segments: [],
    registration: 'COMPLETED',
    crs: 'ELIGIBLE',
    islamic: 'NOT_APPLICABLE',
    mifir: 'ELIGIBLE',
    riskBased: 'COMPLETED',
    w8ben: 'ELIGIBLE',
    validation: 'Validated',
    validationFlow: 'StandardOnly',
    secondFactor: null,
    refused: null,
    ...changes,
  };
};

const unknown = {
  registration: 'PENDING',
  hasDeposits: false,
  validation: 'NotStarted',
  riskBased: 'NOT_APPLICABLE',
  crs: 'NOT_APPLICABLE',
  w8ben: 'NOT_SIGNED',
} as const;

/** A client who has just registered. */
export const newClient = (changes: Partial<Client>): Client =>
  client('', '', 'registered while the gateway ran', { ...unknown, ...changes });

const account = (id: number, name: string, balance: number, changes: Partial<Account> = {}): Account => ({
  id,
  name,
  real: true,
  currency: 'EUR',
  decimals: 2,
  leverage: 30,
  plan: 'STANDARD',
  platform: 'MT5',
  role: null,
  readOnly: false,
  balance,
  credit: 0,
  opened: '2024-02-19T09:30:00.000Z',
  ...changes,
});
const demo = (id: number, changes: Partial<Account> = {}) =>
  account(id, 'Practice', 100_000, { real: false, currency: 'USD', leverage: 500, ...changes });

/** A fresh set of test users. */
export function seedClients(): Client[] {
  nextProfile = 700_101;
  return [
    client('elena.marin', 'Elena Marin', 'verified, real and demo accounts, positions, orders and history', {
      accounts: [
        account(50128841, 'Main account', 12_396.15),
        account(50131077, 'Gold and indices', 3_204.18, { plan: 'WV_ZERO', leverage: 200 }),
        account(70004512, 'September showdown', 10_482.6, { currency: 'USD', role: 'COMPETITION', leverage: 100 }),
        demo(90012233),
        demo(90012234, { name: 'Yen practice', currency: 'JPY', decimals: 0, balance: 1_500_000, leverage: 100 }),
      ],
    }),
    client('omar.haddad', 'Omar Haddad', 'Arabic, dollar account, may ask for a swap-free account', {
      language: 'ar',
      country: 'AE',
      countryName: 'United Arab Emirates',
      phone: { prefix: 971, local: '501234567', verified: true },
      islamic: 'ELIGIBLE',
      accounts: [
        account(50140001, 'الحساب الرئيسي', 8_250.4, { currency: 'USD', leverage: 500, plan: 'ULTRA_LOW_STANDARD' }),
        demo(90140001),
      ],
    }),
    client('dana.demo', 'Dana Keller', 'demo account alone, nothing verified yet', {
      hasDeposits: false,
      validation: 'NotStarted',
      riskBased: 'OPTIONAL',
      accounts: [demo(90150001)],
    }),
    client('nina.new', 'Nina Novak', 'registered, profile not completed, no account', {
      ...unknown,
      phone: { prefix: 386, local: '40123456', verified: false },
    }),
    client('rita.review', 'Rita Rossi', 'documents under review', {
      validation: 'Started',
      hasDeposits: false,
      accounts: [account(50160001, 'Main account', 0), demo(90160001)],
    }),
    client('carl.clarify', 'Carl Clausen', 'documents need clarification', {
      validation: 'WaitingForClarification',
      accounts: [account(50170001, 'Main account', 250), demo(90170001)],
    }),
    client('rolf.rejected', 'Rolf Reuter', 'verification rejected', { validation: 'Rejected', accounts: [demo(90180001)] }),
    client('mia.mandatory', 'Mia Martin', 'has to fill in the risk form first', {
      riskBased: 'MANDATORY',
      accounts: [account(50190001, 'Main account', 1_900)],
    }),
    client('mail.factor', 'Mara Mail', 'second factor by e-mail', {
      secondFactor: 'EMAIL',
      accounts: [account(50200001, 'Main account', 5_000), demo(90200001)],
    }),
    client('app.factor', 'Adam App', 'second factor by authenticator application', {
      secondFactor: 'APPLICATION',
      accounts: [account(50210001, 'Main account', 5_000)],
    }),
    client('sms.factor', 'Sam Short', 'second factor by text message', {
      secondFactor: 'SMS',
      accounts: [account(50220001, 'Main account', 5_000)],
    }),
    client('two.brands', 'Tova Brand', 'the same address at two brands', {
      accounts: [account(50230001, 'Main account', 4_100)],
    }),
    client('two.brands', 'Tova Brand', 'the same address at two brands', {
      brand: 'wvmu',
      country: 'TH',
      countryName: 'Thailand',
      accounts: [account(60230001, 'Island account', 990, { currency: 'USD' })],
    }),
    client('wrong.domain', 'Wanda Wrong', 'refused: belongs to another site', { refused: 'incompatibleDomains' }),
    client('locked.out', 'Lukas Locked', 'refused: locked after too many tries', { refused: 'userAccountLocked' }),
    client('ivan.invests', 'Ivan Ilic', 'copies three strategies and leads two', {
      accounts: [
        account(50240001, 'Own trades', 7_300),
        account(50240002, 'Investor account', 5_980, { currency: 'USD', leverage: 200, role: 'INVESTOR' }),
        account(50240003, 'My strategy', 15_000, { currency: 'USD', leverage: 100, role: 'STRATEGY_MANAGER' }),
        account(50240004, 'Night Desk', 3_100, { currency: 'USD', leverage: 100, role: 'STRATEGY_MANAGER' }),
      ],
    }),
    client('maya.margin', 'Maya Moreau', 'little money, high leverage, close to a margin call', {
      accounts: [account(50250001, 'Thin ice', 1_150, { leverage: 500, currency: 'USD' })],
    }),
    client('piet.pro', 'Piet Pronk', 'professional, swap-free, shares, read-only and MT4 accounts', {
      professional: true,
      segments: ['low_spreads'],
      islamic: 'ISLAMIC',
      w8ben: 'IS_REQUIRED',
      accounts: [
        account(50260001, 'Professional', 250_000, { leverage: 500, plan: 'ULTRA_LOW_STANDARD' }),
        account(50260002, 'Shares', 48_000, { plan: 'SHARES', leverage: 1 }),
        account(50260003, 'Read only', 900, { readOnly: true }),
        account(50260004, 'Old platform', 1_200, { platform: 'MT4', plan: 'MICRO' }),
      ],
    }),
    client('many.accounts', 'Manu Many', '50 accounts, one in yen, and a local depositor nearby', {
      country: 'ZA',
      countryName: 'South Africa',
      accounts: Array.from({ length: 50 }, (_, at) =>
        account(50300001 + at, `Account ${at + 1}`, 1_000 + at * 10, {
          real: at < 30,
          ...(at === 1 && { name: 'Yen account', currency: 'JPY', decimals: 0, balance: 150_000 }),
        }),
      ),
    }),
    ...(['JumioWithPOR', 'ShuftiProOnly', 'SumSub'] as const).map((validationFlow, at) =>
      client(`check.${['jumio', 'shufti', 'sumsub'][at]}`, 'Chiara Check', `identity check by a provider: ${validationFlow}`, {
        validation: 'NotStarted',
        validationFlow,
        hasDeposits: false,
        accounts: [demo(90310001 + at)],
      }),
    ),
    client('cora.copies', 'Cora Costa', 'would like to copy, and has no investor account yet', {
      country: 'PT',
      countryName: 'Portugal',
      accounts: [account(50410001, 'Main account', 4_800, { currency: 'USD', leverage: 100 })],
    }),
    client('willa.waits', 'Willa Weber', 'copy trading is not open to her yet', {
      segments: ['copy_waiting_list'],
      accounts: [account(50420001, 'Main account', 2_000)],
    }),
    client('abel.abuse', 'Abel Abt', 'flagged for abuse: may neither copy nor compete', {
      segments: ['abuser'],
      accounts: [account(50430001, 'Main account', 2_000)],
    }),
  ];
}
