import { multiplyFloat } from '@qk/trading-math';

/** Currencies whose amounts do not have two decimals. */
export const numberOfDigitsExceptions: Readonly<Record<string, number>> = { JPY: 0, HUF: 0 };

export const getNumberOfDigitsByCurrency = (currency: string): number => numberOfDigitsExceptions[currency] ?? 2;

const volumeFormat = new Intl.NumberFormat('en', { minimumFractionDigits: 2, maximumFractionDigits: 8 });

/** 0.5 lots are "0.50". */
export const formatVolume = (lots: number): string => volumeFormat.format(lots);

export const convertLotsToQuantity = (lots: number, contractSize: number): number => multiplyFloat(lots, contractSize);

export const convertQuantityToLots = (quantity: number, contractSize: number): number => quantity / contractSize;
