import type { StrategyFees } from './own-strategy';

/** Of several strategies, with every place that they pay into. */
export interface AllFees extends Omit<StrategyFees, 'paidTo'> {
  paidTo: readonly StrategyFees['paidTo'][];
}

const hasEarned = ({ total, due }: StrategyFees) => total > 0 || due.amount > 0;

/** A sum for each currency. */
export const addFees = (all: readonly StrategyFees[]): readonly AllFees[] =>
  [...new Set(all.map(({ currency }) => currency))].map((currency) => addAlike(all.filter((fees) => fees.currency === currency)));

const addUp = (amounts: readonly { amount: number }[]) => amounts.reduce((sum, { amount }) => sum + amount, 0);

function addAlike(all: readonly StrategyFees[]): AllFees {
  const earning = all.some(hasEarned) ? all.filter(hasEarned) : all.slice(0, 1);
  const places = new Map(earning.map(({ paidTo }) => [paidTo.login ?? paidTo.kind, paidTo]));
  // A young strategy may have fewer months than the others.
  const [longest] = all.toSorted((one, other) => other.months.length - one.months.length);
  const months = all.flatMap((fees) => fees.months);
  return {
    ...longest,
    total: all.reduce((sum, { total }) => sum + total, 0),
    months: longest.months.map((each) => ({ ...each, amount: addUp(months.filter(({ month }) => month === each.month)) })),
    due: { ...longest.due, amount: addUp(all.map(({ due }) => due)) },
    paidTo: [...places.values()],
  };
}
