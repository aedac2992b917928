import { getDecimals, multiplyFloat, round } from '@qk/trading-math';
import { AssetClassEnum } from '../records/enumerations';
import type { Instrument } from '../records/instruments';

/** The platform counts volumes in hundred-millionths of a lot. */
const UNITS_PER_LOT = 1e8;

export const calculateMinQuantity = ({
  minVolume,
  volumeStep,
  contractSize,
}: Pick<Instrument, 'minVolume' | 'volumeStep' | 'contractSize'>): number =>
  round(minVolume * contractSize, getDecimals(multiplyFloat(volumeStep, contractSize)));

export const convertToLotInt64FromAmount = (amount: number, contractSize: number): number =>
  round((amount / contractSize) * UNITS_PER_LOT, 0);

const amountDigits = (assetClass: AssetClassEnum): number => (isForexInstrument(assetClass) ? 0 : 8);

export const convertToAmountFromLotInt64 = (lotInt64: number, contractSize: number, assetClass: AssetClassEnum): number =>
  round((lotInt64 / UNITS_PER_LOT) * contractSize, amountDigits(assetClass));

export const convertToLeverageAmountFromLotInt64 = (lotInt64: number, assetClass: AssetClassEnum): number =>
  round(lotInt64 / UNITS_PER_LOT, amountDigits(assetClass));

export const isForexInstrument = (assetClass: AssetClassEnum): boolean => assetClass === AssetClassEnum.Forex;
