import { multiplyFloat } from '@qk/trading-math';

export const getPipPrice = (pips: number, onePip: number): number => multiplyFloat(pips, onePip);
