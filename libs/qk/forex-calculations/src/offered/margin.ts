import { multiplyFloat, round } from '@qk/trading-math';

/** The decimals of money results, unless the caller asks for others. */
export const DEFAULT_NO_OF_DECIMALS = 2;

interface Trade {
  /** In units of the instrument, not in lots. */
  amount: number;
  /** Between the instrument's currency and the account's. */
  conversionRate: number;
  instrumentNoOfDecimals: number;
}
interface WithLeverage {
  leverage: number;
}
interface WithMarginRate {
  margin: number;
}
interface AtPrice {
  openMarketPrice: number;
}

export function calculateForexRequiredMarginWithLeverage(
  { amount, leverage, conversionRate, instrumentNoOfDecimals }: Trade & WithLeverage,
  digits = DEFAULT_NO_OF_DECIMALS,
): number {
  return round(multiplyFloat(amount, round(conversionRate, instrumentNoOfDecimals)) / leverage, digits);
}

export function calculateForexRequiredMarginWithoutLeverage(
  { amount, margin, conversionRate, instrumentNoOfDecimals }: Trade & WithMarginRate,
  digits = DEFAULT_NO_OF_DECIMALS,
): number {
  const rate = round(conversionRate, instrumentNoOfDecimals);
  return round(multiplyFloat(multiplyFloat(round(margin, digits), rate), amount), digits);
}

export function calculateCfdRequiredMarginWithLeverage(
  { amount, leverage, conversionRate, openMarketPrice, instrumentNoOfDecimals }: Trade & WithLeverage & AtPrice,
  digits = DEFAULT_NO_OF_DECIMALS,
): number {
  const price = round(openMarketPrice, instrumentNoOfDecimals);
  return round(multiplyFloat(amount, price) / leverage / round(conversionRate, instrumentNoOfDecimals), digits);
}

export function calculateCfdRequiredMarginWithoutLeverage(
  { amount, margin, conversionRate, openMarketPrice, instrumentNoOfDecimals }: Trade & WithMarginRate & AtPrice,
  digits = DEFAULT_NO_OF_DECIMALS,
): number {
  const worth = multiplyFloat(amount, round(openMarketPrice, instrumentNoOfDecimals));
  return round(multiplyFloat(worth, round(margin, digits)) / round(conversionRate, instrumentNoOfDecimals), digits);
}
