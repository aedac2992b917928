export * from './answers';
export * from './competition';
export * from './competition-services';
export { type FrameKeys, CompetitionSocketEvent, FRAMES } from './frames';
export * from './rankings';
export * from './social-competition-mapper';
export * from './social-competition.service';
export * from './tiers';
export * from './vocabulary';
