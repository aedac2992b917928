/** What a client can have done by events: the one that asks, what it carries, and those that tell how it ended. */
export const wishes: readonly Wish[] = [
  {
    name: 'Copy a strategy',
    asks: '[Subscription/API] Copy Strategy',
    details: { id: '1002', investment: 500 },
    done: '[Subscription/API] Copy Strategy Success',
    failed: '[Subscription/API] Load Subscription Failure',
  },
  {
    name: 'Pause a copy',
    asks: '[Subscription/API] Pause Subscription',
    details: { id: '1' },
    done: '[Subscription/API] Update Subscription Success',
    failed: '[Subscription/API] Load Subscription Failure',
  },
  {
    name: 'End a copy',
    asks: '[Subscription/API] Exit Subscription',
    details: { id: '1' },
    done: '[Subscription/API] Exit Subscription Success',
    failed: '[Subscription/API] Load Subscription Failure',
  },
  {
    name: 'Move a stop loss',
    asks: '[Positions/API] Update Position SL',
    details: { id: 0, sl: 0 },
    done: '[Positions/API] Update Position Success',
    failed: '[Positions/API] Load Positions Failure',
  },
  {
    name: 'Close a position',
    asks: '[Positions/API] Delete Position',
    details: { id: 0 },
    done: '[Positions/API] Delete Position Success',
    failed: '[Positions/API] Load Positions Failure',
  },
  {
    name: 'Join a competition',
    asks: '[SocialCompetitions] Join Competition',
    details: { competitionId: '11' },
    done: '[SocialCompetitions] Join Competition Success',
    failed: '[SocialCompetitions] Join Competition Failure',
  },
  {
    name: 'Redeem coins',
    asks: '[Loyalty/API] Redeem Coins',
    details: { kind: 'credit', amount: 50, tradingAccountId: 0 },
    done: '[Loyalty/API] Redeem Coins Success',
    failed: '[Loyalty/API] Redeem Coins Failure',
  },
  {
    name: 'Follow an account',
    asks: '[Bridge] Init ST WebSocket URI',
    details: { login: 0 },
    done: '[Webtrader] Connection Status Changed',
    failed: '[Webtrader] Refused',
  },
  {
    name: 'Read exchange rates',
    asks: '[Exchange Rate/API] Init  Exchange Rate',
    details: { destination: 'EUR' },
    payloadOf: (params) => ({ params }),
    done: '[Exchange Rate/API] Load  Exchange Rate Success',
    failed: '[Exchange Rate/API] Load Exchange Rate Failure',
  },
  {
    name: 'Open an investor account',
    asks: '[Create Investor Account / Component] Create Investor Account Via Reg API',
    details: {},
    payloadOf: () => ({ data: { agree_terms: true } }),
    done: '[Registration/API] Create Investor Account Success',
    failed: '[Create Investor Account / API] Create Investor Account Via Reg API Failure',
  },
  {
    name: 'Show the waiting list',
    asks: '[User Access Control Service] Investor Account Feature Fails',
    details: {},
    done: '[Feature Flags Effect] Selected Flag Action Executed',
    failed: '[Feature Flags Effect] Refused',
  },
];

export interface Wish {
  readonly name: string;
  readonly asks: string;
  readonly details: Readonly<Record<string, string | number>>;
  /** Where an event doesn't carry the details themselves. */
  readonly payloadOf?: (details: object) => object;
  readonly done: string;
  readonly failed: string;
}
