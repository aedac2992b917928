export * from './competition-avatar';
export * from './competition-status';
export * from './requirement-key';
export { type TierBackground, toTierBackground } from './tier-background';
