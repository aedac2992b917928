import { getDecimals } from '@qk/trading-math';

/** An amount for a form, with the decimals of its currency or more, but never rounded: a cent too much would be refused. */
export const inFull = (amount: number, decimals: number): string => amount.toFixed(Math.max(decimals, getDecimals(amount)));
