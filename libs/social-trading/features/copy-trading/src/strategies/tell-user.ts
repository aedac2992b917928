import { userEvents } from '@wv/social-trading/core/users';
import type { Strategy } from './strategy';

/** The client's record has their watchlist too. */
export const tellUser = ({ strategy, addToWatchlist }: { strategy: Pick<Strategy, 'id'>; addToWatchlist: boolean }) =>
  addToWatchlist ? userEvents.updateUserWatchlist({ strategy }) : userEvents.deleteUserWatchlist({ strategy });
