import { CoinEffects, PositionEffects } from '@wv/social-trading/core/vocabulary';

export const vocabulary = [PositionEffects, CoinEffects];
