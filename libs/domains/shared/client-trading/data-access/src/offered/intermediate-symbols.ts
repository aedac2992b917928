import { type Catalogue, type ConversionLeg, IntermediateSymbolType, getConversionLegs } from '../conversion/conversion-chain';

/** The traded instrument itself, and after it those whose prices lead from the currency to the account's. */
export const getIntermediateSymbols = (
  symbolName: string,
  store: Catalogue,
  accountCurrency: string,
  suffix: string,
  currency: string,
): ConversionLeg[] => [
  { name: symbolName, type: IntermediateSymbolType.NotIntermediateSymbol },
  ...(getConversionLegs(store, currency, accountCurrency, suffix) ?? []),
];
