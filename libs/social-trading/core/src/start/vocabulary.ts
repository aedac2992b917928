import {
  ApiGatewayEffects,
  CoinEffects,
  ExchangeRateEffects,
  FeatureFlagEffects,
  PositionEffects,
  SubscriptionEffects,
  UserEffects,
  WebTraderEffects,
} from '@wv/social-trading/core/vocabulary';

export const vocabulary = [
  UserEffects,
  SubscriptionEffects,
  FeatureFlagEffects,
  ApiGatewayEffects,
  ExchangeRateEffects,
  WebTraderEffects,
  PositionEffects,
  CoinEffects,
];
