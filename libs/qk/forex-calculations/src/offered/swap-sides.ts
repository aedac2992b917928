import { type InPoints, type Long, type Short, swapInPoints } from '../swap';

export const calculateSwapLong = (position: InPoints & Long): number => swapInPoints(position, position.swapLong);
export const calculateSwapShort = (position: InPoints & Short): number => swapInPoints(position, position.swapShort);
