import type { Client } from '../clients/clients.ts';
import type { Instrument } from '../market/instruments.ts';
import type { World } from '../world.ts';

export interface Answer {
  /** Markdown. */
  answer: string;
  /** The instrument that it is about. */
  symbol?: string;
}

export const suggestions = [
  'How is EURUSD doing today?',
  'What is a pip?',
  'How much margin does XAUUSD need?',
  'How is my account doing?',
];

/** Longer words first: a question about a margin call is not one about margin. */
const terms: [pattern: RegExp, text: string][] = [
  [
    /margin call/i,
    'A **margin call** warns you that your equity has fallen below the margin your positions need. Below **50%**, your worst position is closed.\n\nTo avoid it:\n\n- close part of a position\n- add money\n- set a stop loss *before* you need it',
  ],
  [
    /margin/i,
    'The **margin** is the part of your money set aside for an open position. You get it back when the position is closed.',
  ],
  [
    /stop[- ]?loss/i,
    'A **stop loss** closes a position for you once the price has moved against you by the amount you chose. In a fast market, the closing price can be worse than the one you set.',
  ],
  [/take[- ]?profit/i, 'A **take profit** closes a position for you once it has made the profit you planned.'],
  [
    /\bpips?\b/i,
    'A **pip** is the usual unit in which a currency pair moves: the fourth decimal, or the second one for pairs with the yen.\n\nIf EURUSD goes from 1.08**74** to 1.08**75**, it has moved by one pip. On one lot that is 10 US dollars.',
  ],
  [
    /leverage/i,
    '**Leverage** lets you open a position that is larger than your money. At 1:30, a position of €30,000 needs only €1,000 of margin. But you gain or lose on the full €30,000.',
  ],
  [
    /spread/i,
    'The **spread** is the difference between the buying price and the selling price. It is what a trade costs you from the start.',
  ],
  [
    /\blots?\b/i,
    'A **lot** is the size in which an instrument is traded. One lot of a currency pair is 100,000 units of its first currency.',
  ],
];

const write = (value: number, digits: number) =>
  value.toLocaleString('en', { minimumFractionDigits: digits, maximumFractionDigits: digits });
const clean = (text: string) => text.toUpperCase().replace(/[^A-Z0-9_]+/g, '');

/** By its name, as in "EUR/USD", else by the first word of its description, as in "gold". */
function findInstrument(question: string, instruments: Iterable<Instrument>): Instrument | undefined {
  const words = question.split(/[^\w/]+/).map(clean);
  const listed = [...instruments].filter(({ visibility }) => visibility === 'PUBLIC');
  return (
    listed.find(({ name }) => words.includes(clean(name))) ??
    listed.find(({ description }) => description.length > 3 && words.includes(clean(description.split(/[ /]/)[0])))
  );
}

function describe(instrument: Instrument, { market, dealing }: World, accountId: number): string {
  const { name, description, digits } = instrument;
  const { bid, ask } = market.quote(instrument);
  const { previousClose, dailyLow, dailyHigh } = market.figures(instrument);
  const price = (value: number) => write(value, digits);
  const change = (bid / previousClose - 1) * 100;
  const book = dealing.books.get(accountId);
  const margin =
    book &&
    dealing.money.marginFor(book, { instrument, direction: 'BUY', volume: 1, stopLoss: 0, takeProfit: 0, comment: '' }, ask)
      .margin;
  return [
    `**${name}** (${description}) sells at **${price(bid)}** and buys at **${price(ask)}**. That is ${Math.abs(change).toFixed(2)}% ${change < 0 ? 'less' : 'more'} than at yesterday's close.`,
    '',
    '| | |',
    '| --- | ---: |',
    `| Low and high of the day | ${price(dailyLow)} to ${price(dailyHigh)} |`,
    `| Spread | ${price(ask - bid)} |`,
    ...(book && margin !== undefined
      ? [`| Margin for one lot | ${write(margin, book.account.decimals)} ${book.account.currency} |`]
      : []),
    '',
    market.isOpen(instrument) ? 'The market is open.' : 'The market is closed right now.',
  ].join('\n');
}

function describeAccount({ dealing }: World, client: Client, accountId: number): string | undefined {
  const book = dealing.books.get(accountId);
  if (book?.client !== client) return undefined;
  const { balance, equity, margin } = dealing.money.of(book);
  const money = (amount: number) => `${write(amount, book.account.decimals)} ${book.account.currency}`;
  const count = book.positions.size;
  return [
    `Trading account ${accountId} has equity of **${money(equity)}**, with ${count || 'no'} open position${count === 1 ? '' : 's'}.`,
    '',
    `- Balance: ${money(balance)}`,
    `- Margin: ${money(margin)}`,
  ].join('\n');
}

/** Undefined if it knows nothing about the question. */
export function answer(question: string, world: World, accountId: number, client: Client): Answer | undefined {
  const instrument = findInstrument(question, world.market.instruments.values());
  if (instrument) return { answer: describe(instrument, world, accountId), symbol: instrument.name };
  const text = /\bmy (account|money|balance|equity)/i.test(question)
    ? describeAccount(world, client, accountId)
    : terms.find(([pattern]) => pattern.test(question))?.[1];
  return text ? { answer: text } : undefined;
}
