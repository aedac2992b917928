import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';
import type { StrategyTranslation } from '../strategies/details-records';
import type { Strategy } from '../strategies/strategy';
import type { StrategyDetailsSection } from '../strategies/translations.store';

type Watching = { addToWatchlist: boolean; strategy: Pick<Strategy, 'id'> };
type Wanted = { id: string; language: string };

export const strategyEvents = {
  initAddToWatchlist: event('[Strategies/API] Init Add To Watchlist', type<Watching>()),
  addToWatchlistSuccess: event('[Strategies/API] Add To Watchlist Success', type<Watching>()),
  addToWatchlistFailure: event('[Strategies/API] Add To Watchlist Failure', type<Watching>()),

  getStrategyDetailsTranslation: event(
    '[Strategies/API] Get Strategy Details Translation',
    type<Wanted & { section: StrategyDetailsSection }>(),
  ),
  getStrategyDetailsTranslationSuccess: event(
    '[Strategies/API] Get Strategy Details Translation Success',
    type<Wanted & { translation: StrategyTranslation }>(),
  ),
  getStrategyDetailsTranslationFailure: event(
    '[Strategies/API] Get Strategy Details Translation Failure',
    type<Wanted & { error: unknown }>(),
  ),
  clearStrategyTranslation: event('[Strategies/Component] Clear Strategy Translation'),
  clearStrategyTranslationError: event('[Strategies/Component] Clear Strategy Translation Error'),
} as const;
