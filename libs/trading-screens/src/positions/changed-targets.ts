import type { Target } from '../ticket/targets';

export interface Targets<Price> {
  takeProfit: Price;
  stopLoss: Price;
}

/** What has to be sent: only the targets that differ, 0 for one that is taken away. Nothing while a price is missing. */
export function changedTargets(
  before: Targets<number | null> | undefined,
  now: Targets<Target>,
): Partial<Targets<number>> | undefined {
  if (now.takeProfit === null || now.stopLoss === null) return undefined;
  const [takeProfit, stopLoss] = [now.takeProfit ?? 0, now.stopLoss ?? 0];
  return {
    ...(takeProfit !== (before?.takeProfit ?? 0) && { takeProfit }),
    ...(stopLoss !== (before?.stopLoss ?? 0) && { stopLoss }),
  };
}
