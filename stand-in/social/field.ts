import { SECOND } from '../clock.ts';
import { wander } from '../market/bars.ts';
import { random, seedOf } from '../random.ts';
import { rounded } from '../trading/book.ts';
import { type Plan, famous, rivals } from './competition-list.ts';

const POINTS = 60;

export interface Contestant {
  participantId: string;
  /** As in the hall of fame. */
  userId: string;
  username: string;
  country: string;
  equity: number;
  hasTradingActivity: boolean;
  isDisqualified: boolean;
}

const userIdOf = (at: number) => String(800_001 + at);
export const hallOfFame = famous.map(([username, wins, podiums, amount]) => {
  const at = rivals.findIndex(([name]) => name === username);
  const earned = { amount, currency: 'USD' };
  return { userId: userIdOf(at), username, country: rivals[at][1], avatar: null, wins, podiums, earned };
});

/** Somebody who makes up the number: their equity wanders with every moment, and strays further as time goes by. */
export function rival({ id, type, deposit, maxLoss, duration }: Plan, at: number, startsAt: number, time: number): Contestant {
  const seed = seedOf(id) + at * 31;
  const [name, country] = rivals[at % rivals.length];
  const round = Math.floor(at / rivals.length);
  const hasTradingActivity = time > startsAt && (random(seed, 1) > 0.04 || at < 20);
  const isDisqualified = time > startsAt && at > 60 && random(seed, 2) < 0.05;
  const progress = Math.min(1, Math.max(0, (time - startsAt) / duration)) ** 0.4;
  // Opponents in a duel may be beaten.
  const best = type === 'oneVsOne' ? 0.08 * random(seed, 3) - 0.05 : 0.5 * (at + 1) ** -0.44 - 0.1 * (maxLoss / 10);
  const skill = isDisqualified ? -maxLoss / 100 - 0.01 : best;
  const stray = isDisqualified || !progress ? 0 : wander(seed, time / (20 * SECOND)) / 4_000;
  const result = hasTradingActivity ? skill * progress + stray : 0;
  return {
    participantId: `${id}-${at + 1}`,
    userId: userIdOf(at),
    username: round ? `${name.toLowerCase().replace(/[ ._]+/g, '_')}${round + 1}` : name,
    country,
    equity: rounded(deposit * (1 + result), 2),
    hasTradingActivity,
    isDisqualified,
  };
}

/** A way from the deposit to what the equity is now, for those whose every moment nobody has kept. */
export function wayTo(deposit: number, equity: number, seed: string, hasTradingActivity = true): number[] {
  return Array.from({ length: POINTS }, (_, at) => {
    const part = at / (POINTS - 1);
    const stray = hasTradingActivity ? (wander(seedOf(seed), at * 8) / 700) * Math.sqrt(part * (1 - part)) : 0;
    return rounded(deposit + (equity - deposit) * part + deposit * stray, 2);
  });
}
