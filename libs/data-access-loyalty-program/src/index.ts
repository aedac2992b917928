export * from './programme/loyalty-information-api.service';
export * from './programme/loyalty-information.store';
export * from './programme/loyalty-preview-mode.service';
export * from './programme/loyalty-records';
export * from './programme/tiers';
export * from './redemption/coin-redemptions.service';
export * from './redemption/redeem-wvc-api.service';
export { RedeemErrorTypes } from './redemption/redemption-errors';
