/** A story of the page that a visitor sees before registering. */
export interface PreLandingStory {
  story: string;
  /** Keys of texts. */
  title: string;
  description?: string;
  /** Assets; the poster shows until the video plays. */
  video: string;
  poster: string;
}

export const PreLandingStoryId = { World: 'world', Zero: 'zero', Zap: 'zap', Shield: 'shield' } as const;

export const ZiduPreLandingStoryId = Object.freeze({
  Execution: 'execution',
  Mtraders: 'mtraders',
  Support: 'support',
  Safety: 'safety',
});

const tell = (story: string, title: string, description?: string, folder = 'pre-registration'): PreLandingStory => ({
  story,
  title,
  description,
  video: `${folder}/${story}-265.mp4`,
  poster: `${folder}/${story}.webp`,
});

const { World, Zero, Zap, Shield } = PreLandingStoryId;

export const preRegistrationStoriesDefault: readonly PreLandingStory[] = Object.freeze([
  tell(World, 'PreRegistrationLPs_trustedByOver', 'PreRegistrationLPs_enjoyLowFees'),
  tell(Zero, 'PreRegistrationLPs_zero'),
  tell(Zap, 'PreRegistrationLPs_enjoyInstantWithdrawals', 'PreRegistrationLPs_getYourFunds'),
  tell(Shield, 'PreRegistrationLPs_feelSafeAndSecure', 'PreRegistrationLPs_tradeWithMultiRegulated'),
]);

const { Mtraders, Support, Execution, Safety } = ZiduPreLandingStoryId;

export const ziduStories: readonly PreLandingStory[] = [Mtraders, Support, Execution, Safety].map((story, at) =>
  tell(story, `pre_registration_lps_${at + 1}_title`, `pre_registration_lps_${at + 1}_desc`, 'pre-registration/zidu'),
);
