import type { StrategyFees } from './own-strategy';

/** The fees of several strategies as if they were one. The gateway counts the same twelve months for all. */
export function addFees([first, ...others]: readonly StrategyFees[]): StrategyFees | undefined {
  if (!first) return undefined;
  return others.reduce(
    (sum, fees) => ({
      ...sum,
      total: sum.total + fees.total,
      months: sum.months.map((month, at) => ({ ...month, amount: month.amount + (fees.months[at]?.amount ?? 0) })),
      due: { ...sum.due, amount: sum.due.amount + fees.due.amount },
    }),
    first,
  );
}
