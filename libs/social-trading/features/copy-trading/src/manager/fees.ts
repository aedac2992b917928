import type { StrategyFees } from './own-strategy';

/** Of several strategies, with every place that they pay into. */
export interface AllFees extends Omit<StrategyFees, 'paidTo'> {
  paidTo: readonly StrategyFees['paidTo'][];
}

const hasEarned = ({ total, due }: StrategyFees) => total > 0 || due.amount > 0;

/** The gateway counts the same twelve months for all. */
export function addFees(all: readonly StrategyFees[]): AllFees | undefined {
  const [first, ...others] = all;
  if (!first) return undefined;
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
