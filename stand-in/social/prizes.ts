import { rounded } from '../trading/book.ts';
import type { Prize } from './competition-list.ts';

interface Winnings {
  prizes: readonly Prize[];
}

export const money = (amount: number) => ({ amount: rounded(amount, 2), currency: 'USD' });
const sumOf = ({ prizes }: Winnings) => prizes.reduce((sum, [from, to, amount]) => sum + (to - from + 1) * amount, 0);

/** Place by place. */
export const prizePool = (winnings: Winnings) => ({
  type: 'fixed',
  total: money(sumOf(winnings)),
  prizes: winnings.prizes.flatMap(([from, to, amount]) =>
    Array.from({ length: to - from + 1 }, (_, at) => ({ type: 'money', rank: from + at, money: money(amount) })),
  ),
});

export const prizeFor = ({ prizes }: Winnings, rank: number): number =>
  rounded(prizes.find(([from, to]) => from <= rank && rank <= to)?.[2] ?? 0, 2);

/** More money for all places alike. */
export function raise(winnings: Winnings, amount: number): Prize[] {
  const factor = 1 + amount / sumOf(winnings);
  return winnings.prizes.map(([from, to, each]) => [from, to, each * factor]);
}
