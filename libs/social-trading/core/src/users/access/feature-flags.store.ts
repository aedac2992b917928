import { signalStore, type, withMethods } from '@ngrx/signals';
import { event, on, withReducer } from '@ngrx/signals/events';
import { withClientState } from '@wv/domains/shared/data-access';

export const FeatureFlagKey = {
  CAN_CREATE_INVESTOR_ACCOUNT: 'canCreateInvestorAccount',
  CAN_FOLLOW_STRATEGY: 'canFollowStrategy',
  CAN_INVEST_MORE: 'canInvestMore',
  CAN_PAUSE_SUBSCRIPTION: 'canPauseSubscription',
  CAN_RESUME_SUBSCRIPTION: 'canResumeSubscription',
  CREATE_INVESTOR_MOBILE_REDIRECTION: 'createInvestorMobileRedirection',
  FEES_DESTINATION: 'feesDestination',
  INVESTOR_ACCOUNT: 'investorAccount',
  IS_WV: 'isWV',
  NEW_STRATEGY_CHART: 'newStrategyChart',
  PROVIDER_AREA_V1: 'providerAreaV1',
  PROVIDER_AREA_V2: 'providerAreaV2',
  SETTINGS_FEATURE_FLAGS: 'settingsFeatureFlags',
  SETTINGSWIDGETS: 'settingsWidgets',
  SOCIAL_FEED: 'socialFeed',
  SOCIAL_COMPETITIONS_WS_GATEWAY: 'socialCompetitionsWSGateway',
  SOCIAL_COMPETITIONS_WS_MINIFY: 'socialCompetitionsWSMinify',
} as const;
export type FeatureFlagKey = (typeof FeatureFlagKey)[keyof typeof FeatureFlagKey];

export const featureFlagEvents = {
  initFeaturesFlags: event('[API/Features Flags] Init Features Flags', type<{ features?: Readonly<Record<string, boolean>> }>()),
  /** The flag becomes the opposite of the value, which is the one it had. */
  updateFeaturesFlags: event('[API/Features Flags] Update Features Flags', type<{ feature: { key: string; value: boolean } }>()),
  selectedFlagActionExecuted: event('[Feature Flags Effect] Selected Flag Action Executed'),
  userValidationActionExecuted: event('[Feature Flags Effect] User Validation Action Executed'),
} as const;

const defaults: Readonly<Record<string, boolean>> = {
  investorAccount: true,
  socialFeed: true,
  themes: true,
  actionStrategies: true,
  feesDestination: true,
  isWV: true,
  providerAreaV1: false,
  providerAreaV2: true,
  settingsWidgets: true,
  canCreateInvestorAccount: true,
  canFollowStrategy: true,
  canInvestMore: true,
  canPauseSubscription: true,
  canResumeSubscription: true,
  socialCompetitionsWSGateway: true,
  socialCompetitionsWSMinify: true,
};

/** What is switched on here, for this client. */
export const FeatureFlagsStore = signalStore(
  { providedIn: 'root' },
  withClientState({ flags: defaults }),
  withReducer(
    on(featureFlagEvents.initFeaturesFlags, ({ payload: { features } }, { flags }) => ({ flags: { ...flags, ...features } })),
    on(featureFlagEvents.updateFeaturesFlags, ({ payload: { feature } }, { flags }) => ({
      flags: { ...flags, [feature.key]: !feature.value },
    })),
  ),
  withMethods(({ flags }) => ({ isOn: (flag: string): boolean => flags()[flag] ?? false })),
);
export type FeatureFlagsStore = InstanceType<typeof FeatureFlagsStore>;
