import { type TradingAccount, needsSpareMoney, withdrawableFrom } from './trading-account';

const account = (balance: number, equity: number, margin: number, more: Partial<TradingAccount> = {}): TradingAccount => ({
  isReadOnly: false,
  socialTradingStatus: null,
  plan: 'STANDARD',
  group: 'g',
  currency: { code: 'USD', decimalDigits: 2 },
  leverage: 30,
  name: 'Main',
  serverInfo: { id: 1, name: 'Real', platformType: null },
  tradingAccountId: 1,
  accountFinancialsDto: {
    balance,
    credit: 0,
    currency: 'USD',
    equity,
    margin: { margin, updateTime: new Date(), nonce: 0 },
    prevDayEquity: 0,
  },
  ...more,
});
const yen = { currency: { code: 'JPY', decimalDigits: 0 } };

it.each([
  ['an open loss', account(129_167, 89_653, 33_808, yen), 55_845],
  ['an open profit, which is not paid out', account(1_000, 1_900, 200), 1_000],
  ['cents that computers write with a tail', account(1_328.11, 1_328.11, 0.1), 1_328.01],
  ['positions worth less than their margin', account(500, 90, 120), 0],
  ['copies, whose own money covers them', account(980, 2_400, 1_700, { socialTradingStatus: 'INVESTOR' }), 980],
  ['figures that are not known yet', account(1, 1, 1, { accountFinancialsDto: undefined }), undefined],
])('lets no money leave that positions need: %s', (_, from, expected) => expect(withdrawableFrom(from)).toBe(expected));

it.each([
  ['a position with leverage', account(500, 500, 120), true],
  ['no position', account(500, 500, 0), false],
  ['copies', account(500, 500, 120, { socialTradingStatus: 'INVESTOR' }), false],
  ['shares that are paid in full', account(500, 500, 400, { leverage: 1 }), false],
])('warns that positions may be closed if the money runs low: %s', (_, from, expected) =>
  expect(needsSpareMoney(from)).toBe(expected),
);
