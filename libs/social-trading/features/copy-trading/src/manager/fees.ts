import type { StrategyFees } from './own-strategy';

/** Of several strategies, with every place that they pay into. */
export interface AllFees extends Omit<StrategyFees, 'paidTo'> {
  paidTo: readonly StrategyFees['paidTo'][];
}

const hasEarned = ({ total, due }: StrategyFees) => total > 0 || due.amount > 0;

/** A sum for each currency. The gateway counts the same twelve months for all. */
export const addFees = (all: readonly StrategyFees[]): readonly AllFees[] =>
  [...new Set(all.map(({ currency }) => currency))].map((currency) => addAlike(all.filter((fees) => fees.currency === currency)));

function addAlike(all: readonly StrategyFees[]): AllFees {
  const [first, ...others] = all;
  const earning = all.some(hasEarned) ? all.filter(hasEarned) : [first];
  const places = new Map(earning.map(({ paidTo }) => [paidTo.login ?? paidTo.kind, paidTo]));
  return others.reduce(
    (sum, fees) => ({
      ...sum,
      total: sum.total + fees.total,
      months: sum.months.map((month, at) => ({ ...month, amount: month.amount + Number(fees.months[at]?.amount) })),
      due: { ...sum.due, amount: sum.due.amount + fees.due.amount },
    }),
    { ...first, paidTo: [...places.values()] },
  );
}
