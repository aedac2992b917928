import type { CopyLimit, StEnvironment } from '@wv/social-trading/core/gateway';

/** What one copy of this strategy may take on at most: money in US dollars, and the multiplier. The gateway holds it too. */
export function copyLimits(strategyId: string, { magicNumbers }: Pick<StEnvironment, 'magicNumbers'>): CopyLimit {
  const { maxCopyTotalInvestmentExceptions, maxCopyTotalInvestmentNumber, maxCopyMultiplier } = magicNumbers;
  const exceptions = maxCopyTotalInvestmentExceptions as Readonly<Record<string, CopyLimit | undefined>>;
  return exceptions[strategyId] ?? { maxInvestment: maxCopyTotalInvestmentNumber, maxMultiplier: maxCopyMultiplier };
}

/** How much a copy may still take on, in the currency of its account. Of others, only the gateway knows the rate. */
export const roomFor = (investment: number, currency: string, { maxInvestment }: CopyLimit): number =>
  currency === 'USD' ? maxInvestment - investment : Infinity;
