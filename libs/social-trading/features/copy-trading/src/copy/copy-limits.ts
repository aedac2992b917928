import type { CopyLimit, StEnvironment } from '@wv/social-trading/core/gateway';

/** What one copy of this strategy may take on at most: money in US dollars, and the multiplier. The gateway holds it too. */
export function copyLimits(strategyId: string, { magicNumbers }: Pick<StEnvironment, 'magicNumbers'>): CopyLimit {
  const { maxCopyTotalInvestmentExceptions, maxCopyTotalInvestmentNumber, maxCopyMultiplier } = magicNumbers;
  const exceptions = maxCopyTotalInvestmentExceptions as Readonly<Record<string, CopyLimit | undefined>>;
  return exceptions[strategyId] ?? { maxInvestment: maxCopyTotalInvestmentNumber, maxMultiplier: maxCopyMultiplier };
}
