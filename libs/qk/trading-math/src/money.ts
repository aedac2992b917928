import { round } from './decimals';

/** Currencies that clients have no account in, where the browser's idea isn't ours. */
export const numberOfDigitsExceptions: Readonly<Record<string, number>> = { JPY: 0, HUF: 0 };

/** By currency, as the gateway says with the client's accounts; and for others once they are needed. */
const known = new Map<string, number>();

function findUsual(currency: string): number {
  if (!/^[a-z]{3}$/i.test(currency)) return 2;
  const format = new Intl.NumberFormat('en', { style: 'currency', currency });
  return numberOfDigitsExceptions[currency] ?? format.resolvedOptions().maximumFractionDigits ?? 2;
}

/** How many decimals amounts of a currency have. What an account says about its own counts everywhere. */
export function decimalsOf(currency: string): number {
  const decimals = known.get(currency) ?? findUsual(currency);
  known.set(currency, decimals);
  return decimals;
}

export const learnDecimals = (currency: string, decimals: number): void => void known.set(currency, decimals);

function inWholeUnits(amount: number, currency: string, cut: (amount: number) => number): number {
  const units = 10 ** decimalsOf(currency);
  // Of 1,368,897.8599999998, the computer means 1,368,897.86.
  return cut(round(amount * units, 6)) / units;
}

/** What there is of some money, as it can be written, typed and compared: of $100.127, nobody can take $100.13. */
export const atMost = (amount: number, currency: string): number => inWholeUnits(amount, currency, Math.floor);

/** What is needed, likewise: where $0.003 are missing, one cent is. */
export const atLeast = (amount: number, currency: string): number => inWholeUnits(amount, currency, Math.ceil);
