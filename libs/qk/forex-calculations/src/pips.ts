import { multiplyFloat } from '@qk/trading-math';

/** One unit of a price's last decimal. */
export const calculateMinPriceFluctuation = (noOfDecimals: number): number => 1 / 10 ** noOfDecimals;

export const calculateOnePip = (minPriceFluctuation: number): number => multiplyFloat(minPriceFluctuation, 10);

export const calculatePipValue = (minPriceFluctuation: number, amount: number, conversionRate: number): number =>
  multiplyFloat(calculateOnePip(minPriceFluctuation), amount) / conversionRate;

/** Outside forex a pip is one unit of the last decimal. */
export const calculateNonForexPipValue = (minPriceFluctuation: number, amount: number, conversionRate: number): number =>
  multiplyFloat(minPriceFluctuation, amount) / conversionRate;
