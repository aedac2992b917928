import { getDecimals, multiplyFloat, round } from '@qk/trading-math';
import type { AssetClassEnum } from '../records/enumerations';
import type { Instrument } from '../records/instruments';
import { isForexInstrument } from './prices';

/** The platform counts volumes in hundred-millionths of a lot. */
const UNITS_PER_LOT = 1e8;

/** Currencies whose amounts do not have two decimals. */
export const numberOfDigitsExceptions: Readonly<Record<string, number>> = { JPY: 0, HUF: 0 };

export const getNumberOfDigitsByCurrency = (currency: string): number => numberOfDigitsExceptions[currency] ?? 2;

const volumeFormat = new Intl.NumberFormat('en', { minimumFractionDigits: 2, maximumFractionDigits: 8 });

/** 0.5 lots are "0.50". */
export const formatVolume = (lots: number): string => volumeFormat.format(lots);

export const convertLotsToQuantity = (lots: number, contractSize: number): number => multiplyFloat(lots, contractSize);

export const convertQuantityToLots = (quantity: number, contractSize: number): number => quantity / contractSize;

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
