import { type LoyaltyInformation, Tier } from '@members-area/data-access-loyalty-program';
import type { Benefit, BenefitCardInfo } from '@members-area/loyalty-ui';
import { PANEL_PATHS, PATHS } from '@wv/core/config';

// The texts of the two highest tiers, of Elite alone, and of the page about the server.
const vip = (name: string) => `velto_elite_platinum_lp_${name}`;
const elite = (name: string) => `velto_elite_lp_${name}`;
const server = (name: string) => `vps_platinum_elite_clients_${name}`;

const VIP_TIERS = [Tier.Platinum, Tier.Elite];

/** An icon and the keys of a title and of its description. */
const feature = (icon: string, title: string, subTitle = `${title}_text`) => ({ icon, title, subTitle });
const step = (title: string, subTitle = `${title}_text`) => ({ title, subTitle });
const question = (question: string, answer = question.replace(/_q$/, '_a'), link?: string) => ({ question, answer, link });

const moreCoins = (answer: string) => [
  question(elite('faqs_howManyWvcIEarn_q'), answer, `/${PATHS.loyalty}/how-it-works`),
  question(elite('faqs_needToActivateBenefit_q'), vip('faqs_doIActivateBenefit_a')),
  question(elite('faqs_isThereLimitHowManyWvc_q')),
  question(elite('faqs_whenDoIGetMyWvc_q')),
];

const cashOrBonus: BenefitCardInfo = {
  title: vip('getBonusOr'),
  header: { title: vip('getBonusOr'), subTitle: vip('exchangeYourWv'), termsAndConditions: vip('ultraLowAccounts') },
  features: {
    title: vip('useYourWvc'),
    subTitle: vip('bonusOrReal'),
    entries: [
      feature('own-choice', vip('makeYourOwn')),
      feature('rewards-instantly', vip('getRewardsInstantly')),
      feature('no-restrictions', vip('enjoyNoRestrictions')),
    ],
  },
  steps: {
    title: vip('howToRedeem'),
    entries: [step(vip('goToTheRedemption')), step(vip('completeTheDetails')), step(vip('confirmYourRedemption'))],
  },
  questions: [
    question(vip('faqs_IsThereMinimumWvc_q'), undefined, `/${PANEL_PATHS.redeemCoins}`),
    question(vip('faqs_howSoonWillReceiveCashBonus_q')),
    question(vip('faqs_canIRedeemPartOfWvc_q')),
  ],
  footer: { title: vip('redeemYourWvcAnd'), action: { does: 'redeem' } },
};

const marketAnalysis: BenefitCardInfo = {
  title: vip('accessMarketAnalysis'),
  header: { title: vip('gainTheEdge'), subTitle: vip('stayInformedWith') },
  features: {
    title: vip('getExclusiveMarket'),
    subTitle: vip('makeMoreConfident'),
    entries: [
      feature('research_analysis', vip('premiumMarketAnalysis')),
      feature('global', vip('advancedEconomicForecasts')),
      feature('market-coverage', vip('completeMarketCoverage')),
    ],
  },
  steps: {
    title: vip('howToClaim'),
    entries: [step(vip('claimYourAccess'), vip('goToThe')), step(vip('getTheDetails')), step(vip('takeAdvantageOf'))],
  },
  questions: [question(vip('faqs_whatCanIAccess_q')), question(vip('faqs_canIDownloadReports_q'))],
  footer: { title: vip('unlockExpertMarket'), action: { does: 'claim' } },
};

/** What coins buy in the two highest tiers. Those that are still to come open no page. */
const rewards: readonly Benefit[] = [
  {
    title: 'velto_platinum_market_rewards_getCashOr',
    tiers: VIP_TIERS,
    imageName: 'bonus-redemption',
    benefitCardInfo: cashOrBonus,
  },
  {
    title: 'velto_platinum_market_rewards_accessPremiumMarket',
    tiers: VIP_TIERS,
    wvcBalance: 900,
    rewardName: 'Research before the markets open',
    imageName: 'research_analysis',
    benefitCardInfo: marketAnalysis,
  },
  {
    title: 'velto_platinum_market_rewards_unlockExclusiveIndicators',
    tiers: VIP_TIERS,
    wvcBalance: 1200,
    rewardName: 'Elevate your trading with advanced indicators',
    imageName: 'line-chart-up-03',
    isDisabled: true,
    disabledReason: 'loyalty_coming_soon',
  },
];

/** What comes with the two highest tiers. */
const benefits: readonly Benefit[] = [
  {
    title: 'velto_benefits_contactYourVip',
    tiers: VIP_TIERS,
    imageName: 'dedicated-experts',
    benefitCardInfo: {
      title: vip('vipAccountManager'),
      header: {
        title: vip('yourVipAccount'),
        subTitle: vip('takeFullAdvantage'),
        termsAndConditions: elite('termsAndConditions'),
      },
      features: {
        title: vip('getPersonalisedAssistance'),
        subTitle: vip('yourVipAccountManager'),
        entries: [feature('verify_acc', vip('wvVelto')), feature('star-hand', vip('exclusiveInsights'))],
      },
      steps: {
        title: vip('howToKeep'),
        entries: [step(vip('meetYourExpert')), step(vip('reachOutAny')), step(vip('stayUpdated'))],
      },
      questions: [
        question(vip('faqs_howDoIContactVipAcct_q')),
        question(vip('faqs_howLongToReceiveReply_q')),
        question(vip('faqs_howLongBenefitLast_q')),
      ],
      footer: {
        title: vip('benefitFromThe'),
        action: {
          does: 'request',
          request: {
            rewardName: 'Contact your VIP Account Manager',
            templateName: 'loyalty_rewards_dedicated_vip_acc_manager',
            templateVersion: 'v2',
          },
          button: vip('requestMeetingButton'),
          requested: 'loyalty_meeting_requested',
          thanks: vip('greatChoiceYour'),
        },
      },
    },
  },
  {
    title: 'velto_elite_benefits_attendExclusiveEvents',
    tiers: [Tier.Elite],
    imageName: 'galas-show',
    benefitCardInfo: {
      title: vip('attendExclusiveEvents'),
      header: {
        title: elite('attendPremiumEvents'),
        subTitle: elite('getExclusivePasses'),
        termsAndConditions: elite('termsAndConditions'),
      },
      features: {
        title: elite('beOurVip'),
        subTitle: elite('enjoyTopTier'),
        entries: [
          feature('footbal-field', elite('sportsEvents')),
          feature('song-notes', elite('concertsAndFestivals')),
          feature('galas-show', elite('galasAndAward')),
          feature('theatre-mask', elite('theatreAndArt')),
        ],
      },
      steps: {
        title: elite('howToClaim'),
        entries: [step(elite('claimYourSpot')), step(elite('selectTheEvent')), step(elite('everythingIsReady'))],
      },
      questions: [
        question(elite('faqs_whatEventsCanIAccess_q')),
        question(elite('learnUpcomingEventsAndJoin_q'), elite('faqs_learnUpcomingEventsAndJoin_a')),
      ],
      footer: { action: { does: 'nothing', button: elite('currentlyNoEventsAvailable') } },
    },
  },
  {
    title: 'velto_benefits_earnUpTo100',
    tiers: [Tier.Platinum],
    imageName: '100-percent',
    benefitCardInfo: {
      title: 'velto_benefits_earnUpTo100',
      header: {
        title: vip('earnUpTo100'),
        subTitle: vip('accessBiggerRewards'),
        termsAndConditions: elite('termsAndConditions'),
      },
      features: {
        title: vip('doubleYourRewards'),
        subTitle: vip('getUpTo'),
        entries: [feature('100-percent', vip('earnDoubleThe')), feature('rewards-faster', elite('getYourRewards'))],
      },
      questions: moreCoins(vip('faqs_howManyWvc_a')),
    },
  },
  {
    title: 'velto_elite_lp_getUpTo200',
    tiers: [Tier.Elite],
    imageName: '200-percent',
    benefitCardInfo: {
      title: 'velto_elite_benefits_earnUpTo',
      header: {
        title: elite('getUpTo200More'),
        subTitle: elite('accessBiggerRewardsFaster'),
        termsAndConditions: elite('termsAndConditions'),
      },
      features: {
        title: elite('boostYourRewards'),
        entries: [
          feature('200-percent', elite('earnMoreWvc'), elite('receiveUpTo200')),
          feature('rewards-faster', elite('getYourRewards')),
        ],
      },
      questions: moreCoins(elite('faqs_howManyWvcIEarn_a')),
    },
  },
  {
    title: 'velto_benefits_joinExclusivePromotions',
    tiers: VIP_TIERS,
    imageName: 'exclusive-access',
    benefitCardInfo: {
      title: vip('joinExclusivePromotions'),
      header: { title: 'velto_benefits_joinExclusivePromotions', subTitle: vip('benefitFromSpecial') },
      features: {
        title: vip('unlockPremiumOffers'),
        subTitle: vip('elevateYourTradingExperienceWith'),
        entries: [
          feature('exclusive-access', vip('exclusiveAccess'), vip('accessLimitedTime')),
          feature('stay-updated', vip('stayUpdated')),
        ],
      },
      questions: [
        question(vip('faqs_typesOfPromoIExpect_q')),
        question(vip('faqs_howILearnAndJoin_q')),
        question(vip('faqs_needToRegisterForPromo_q')),
      ],
    },
  },
  {
    title: 'velto_home_loyalty_statuses_247PrioritySupport',
    tiers: VIP_TIERS,
    imageName: 'priority-support',
    benefitCardInfo: {
      title: vip('247PrioritySupport'),
      header: { title: vip('access247Priority'), subTitle: vip('getQuickPersonalised') },
      features: {
        title: vip('getTheAssistance'),
        subTitle: vip('benefitFromPriority'),
        entries: [feature('priority-support-v2', vip('prioritySupport')), feature('dedicated-experts', vip('dedicatedExperts'))],
      },
      questions: [
        question(vip('faqs_howIReachSupport_q')),
        question(vip('faqs_canIGetHelp_q')),
        question(vip('faqs_isSupportAvailable247_q'), vip('faqs_iisSupportAvailable247_a')),
      ],
    },
  },
  {
    title: 'velto_benefits_accessPremiumVps',
    tiers: VIP_TIERS,
    imageName: 'ssd-storage',
    benefitCardInfo: {
      title: vip('accessPremiumVps'),
      header: {
        title: server('upgradeToOur'),
        subTitle: server('elevateYourTrading'),
        termsAndConditions: elite('termsAndConditions'),
      },
      features: {
        title: server('takeYourVps'),
        subTitle: server('benefitFromIncreased'),
        entries: [
          feature('buy-sell', server('enhancedCpuAnd')),
          feature('ssd-storage', server('priorityBandwidthAnd')),
          feature('advanced-security', server('advancedSecurity')),
          feature('root-customisation', server('rootCustomisation')),
          feature('priority-support', server('247PrioritySupport')),
        ],
      },
      steps: {
        title: server('howToAccess'),
        entries: [
          step(server('startTheUpgrade')),
          step(server('requestSentTo')),
          step(server('receiveYourCredentials')),
          step(server('tradeWithAdvancedVps')),
        ],
      },
      questions: [question(server('faqs_q1'), server('faqs_a1')), question(server('faqs_q3'), server('faqs_a3'))],
      footer: {
        title: server('readyToStart'),
        action: { does: 'open', page: PANEL_PATHS.vps, button: server('goToVps') },
      },
    },
  },
  {
    title: 'velto_home_loyalty_statuses_earlyAccessTo',
    tiers: [Tier.Elite],
    imageName: 'exclusive-features',
    benefitCardInfo: {
      title: 'velto_elite_benefits_getEarlyAccess',
      header: { title: elite('enjoyEarlyAccess'), subTitle: elite('beAmongThe') },
      features: {
        title: elite('getAHead'),
        subTitle: elite('gainAnAdvantage'),
        entries: [
          feature('speaking-tube', elite('earlyAccess')),
          feature('exclusive-features', elite('exclusiveFeatures'), elite('accessNewFeatures')),
        ],
      },
      steps: {
        title: elite('howToUse'),
        entries: [
          step(vip('stayUpdated'), vip('stayUpdated_early')),
          step(elite('useThemFirst')),
          step(elite('provideFeedback')),
        ],
      },
      questions: [
        question(elite('faqs_howILearnNewReleases_q'), elite('howILearnNewReleases_a')),
        question(elite('faqs_isThereSupport_q')),
      ],
    },
  },
  {
    title: 'velto_home_loyalty_statuses_exclusiveTrips',
    tiers: [Tier.Elite],
    imageName: 'hotel-stars',
    isDisabled: true,
    disabledReason: 'loyalty_coming_soon',
  },
];

/** What comes with a tier, at this moment. */
export const buildBenefitDefinitions = (tier: string, country: string | null, now = Date.now()): Benefit[] =>
  benefits.filter(
    ({ tiers, countries, availableUntil }) =>
      tiers.includes(tier) &&
      (!countries || countries.includes(country ?? '')) &&
      (!availableUntil || now < +new Date(availableUntil)),
  );

/** What members of a tier can buy with their coins. */
export const buildRewardDefinitions = (tier: string, { marketplace }: LoyaltyInformation['awards']): Benefit[] => {
  const { eligibleAccountIds, redeemed } = marketplace;
  return rewards
    .filter(({ tiers }) => tiers.includes(tier))
    .map((reward) => ({
      ...reward,
      claimed: !!reward.rewardName && redeemed.includes(reward.rewardName),
      ...(reward.wvcBalance && !reward.isDisabled && !eligibleAccountIds.length
        ? { isDisabled: true, disabledReason: 'velto_elite_lp_reachTheTrading' }
        : {}),
    }));
};
