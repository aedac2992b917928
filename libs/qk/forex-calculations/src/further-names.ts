// Offered to applications that are built elsewhere; no page here needs these.
import { multiplyFloat, round } from '@qk/trading-math';

export * from './margin';
export { getPipPrice } from './pips';
export { calculateSwapLong, calculateSwapShort } from './swap';
export * from './targets';

export const transformAmountInCurrencyToPips = (amount: number, pipValue: number): number => round(amount / pipValue, 2);

export const calculateAmount = (a: number, b: number): number => multiplyFloat(a, b);
