export {
  calculateMinPriceFluctuation,
  calculateNonForexPipValue,
  calculateOnePip,
  calculatePipValue,
  noOfDecimalsForCurrency,
} from './pips';
export { calculateSwapForexOrCryptocurrencies, calculateSwapIndicesOrCommodities, calculateSwapStocks } from './swap';
export * from './offered';
