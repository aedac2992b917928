import { settings } from '@wv/core/config';
import { type PreLandingStory, PreLandingStoryId, preRegistrationStoriesDefault, ziduStories } from './pre-landing-stories';
import type { AccountPlan } from './statuses';

/** One build serves the default brands or the regional one. */
export const BrandBuild = { ZIDU: 'zidu', WV: 'wv' } as const;
export type BrandBuild = (typeof BrandBuild)[keyof typeof BrandBuild];

/** What a build can switch off. */
export const BrandFeature = {
  LoyaltyProgram: 'LoyaltyProgram',
  Complaints: 'Complaints',
  Funding: 'Funding',
  CopyTrading: 'CopyTrading',
  Community: 'Community',
  Competitions: 'Competitions',
  PromotionsMenuItem: 'PromotionsMenuItem',
  FundingMenuItem: 'FundingMenuItem',
  Analysis: 'Analysis',
  ForexCalculators: 'ForexCalculators',
  Education: 'Education',
  HelpCenter: 'HelpCenter',
  PopularLiveChat: 'PopularLiveChat',
  PopularDeposit: 'PopularDeposit',
  Marketplace: 'Marketplace',
  Transactions: 'Transactions',
  Transfer: 'Transfer',
  PlatformApp: 'PlatformApp',
  Ai: 'AI',
  Vps: 'VPS',
  ReferAFriend: 'ReferAFriend',
  ShareNews: 'ShareNews',
  TopStories: 'TopStories',
  TradeIdeas: 'TradeIdeas',
  TradeWrap: 'TradeWrap',
  DeviceManagement: 'DeviceManagement',
  InsightsAIOverview: 'InsightsAIOverview',
  EditSocialProfile: 'EditSocialProfile',
} as const;
export type BrandFeature = (typeof BrandFeature)[keyof typeof BrandFeature];

/** Where a trading platform is opened, by kind of device. */
interface PlatformLinks {
  android: string;
  ios: string;
  web: string;
}

export interface BrandConfig {
  buildType: BrandBuild;
  disabledFeatures: readonly BrandFeature[];
  links: { platforms: { mt5: PlatformLinks; mt4: PlatformLinks } };
  preLandingStories: readonly PreLandingStory[];
  /** Keys of texts that differ by brand. */
  translations: { accountPlanKeysMap: Readonly<Record<AccountPlan, string>>; welcome: string };
}

const accountPlanKeysMap: Record<AccountPlan, string> = {
  SHARES: 'view_account_info_shares',
  MICRO: 'view_account_info_micro',
  STANDARD: 'view_account_info_standard',
  SWAP_FREE_MICRO: 'view_account_info_swapFreeMicro',
  SWAP_FREE_STANDARD: 'view_account_info_swapFreeStandard',
  ULTRA_LOW_MICRO: 'view_account_info_ultraLowMicro',
  ULTRA_LOW_STANDARD: 'view_account_info_ultraLowStandard',
  WV_ZERO: 'view_account_info_wvZero',
};

export const WvBrandConfig: BrandConfig = {
  buildType: BrandBuild.WV,
  disabledFeatures: [
    BrandFeature.Complaints,
    BrandFeature.PopularLiveChat,
    BrandFeature.PopularDeposit,
    BrandFeature.FundingMenuItem,
  ],
  links: {
    platforms: {
      mt5: { android: '/mt5', ios: '/mt5', web: '/mt5' },
      mt4: { android: '/mt4', ios: '/mt4', web: '/mt4' },
    },
  },
  preLandingStories: preRegistrationStoriesDefault.map((story) =>
    story.story === PreLandingStoryId.Zero
      ? { ...story, title: 'preRegistrationLPs_execution', description: 'preRegistrationLPs_executionText' }
      : story,
  ),
  translations: { accountPlanKeysMap, welcome: 'profileNav_hey' },
};

const ziduFeatures: readonly BrandFeature[] = [
  BrandFeature.Complaints,
  BrandFeature.Funding,
  BrandFeature.FundingMenuItem,
  BrandFeature.PopularLiveChat,
  BrandFeature.PopularDeposit,
];

export const ZiduBrandConfig: BrandConfig = {
  buildType: BrandBuild.ZIDU,
  disabledFeatures: Object.values(BrandFeature).filter((feature) => !ziduFeatures.includes(feature)),
  links: {
    platforms: {
      mt5: { android: settings.mt5AndroidStore, ios: settings.mt5IosStore, web: '/mt5' },
      mt4: { android: settings.mt4AndroidStore, ios: settings.mt4IosStore, web: '/mt4' },
    },
  },
  preLandingStories: ziduStories,
  translations: {
    accountPlanKeysMap: {
      ...accountPlanKeysMap,
      ULTRA_LOW_STANDARD: 'view_account_info_DARUNO',
      WV_ZERO: 'view_account_info_ziduZero',
    },
    welcome: 'zidu_profileNav_welcome',
  },
};

/** Everything but the regional brand's build is the default one. */
export const getBrandConfig = async (build: string): Promise<BrandConfig> =>
  build === BrandBuild.ZIDU ? ZiduBrandConfig : WvBrandConfig;
