export * from './brand';
export * from './brand-config';
export * from './constants';
export { preRegistrationStoriesDefault } from './pre-landing-stories';
export type { PreLandingStory } from './pre-landing-stories';
export * from './statuses';
export * from './offered';
