import { multiplyFloat, round } from '@qk/trading-math';

export const transformAmountInCurrencyToPips = (amount: number, pipValue: number): number => round(amount / pipValue, 2);

export const calculateAmount = (a: number, b: number): number => multiplyFloat(a, b);
