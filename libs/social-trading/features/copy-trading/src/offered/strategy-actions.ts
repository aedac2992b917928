import { strategyEvents } from '../vocabulary/strategy.events';

/** The events about strategies, each by its own name. */
export const { initAddToWatchlist, clearStrategyTranslation, clearStrategyTranslationError, getStrategyDetailsTranslation } =
  strategyEvents;
