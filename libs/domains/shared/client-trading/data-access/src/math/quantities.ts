import { multiplyFloat } from '@qk/trading-math';

const volumeFormat = new Intl.NumberFormat('en', { minimumFractionDigits: 2, maximumFractionDigits: 8 });

/** 0.5 lots are "0.50". */
export const formatVolume = (lots: number): string => volumeFormat.format(lots);

export const convertLotsToQuantity = (lots: number, contractSize: number): number => multiplyFloat(lots, contractSize);

export const convertQuantityToLots = (quantity: number, contractSize: number): number => quantity / contractSize;
