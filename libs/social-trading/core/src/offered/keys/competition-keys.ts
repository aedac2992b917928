import { keys } from '../../keys/keys';

const tiers = keys(
  'competitions.tiers',
  `
    funded_account_manager top_performer seven_day_showdown demo_seven_day_showdown five_day_showdown daily_challenge
    demo_seven_day_showdown_sniper alt_demo_seven_day_showdown_sniper seven_day_showdown_with_reset
    alt_seven_day_showdown_with_reset mega_competition_with_reset mega_competition_special competitionPrizes
    demo_additional_information live_additional_information
  `,
);

const others = keys(
  'competitions',
  `
    tiers performanceResetSuccess performanceResetTooltip status price prize prizePool prizePoolType prizes prices
    firstPrize contestants timeRemaining requirements reqKYC reqDeposit reqEquity reqInvestor reqProvider tier
    isAccountTypeEnabled_in isAccountTypeEnabled_not_in isAssetAllocationClassEnabled_in
    isAssetAllocationClassEnabled_not_in isCountryEnabled_in isCountryEnabled_not_in isAffiliateEnabled_in
    isAffiliateEnabled_not_in isSymbolEnabled_in isSymbolEnabled_not_in youDoNot live demo type accountType
    accountTypeText dateAnnouncedSoon ended upcoming inProgress competitionInfo competitionDescription
    competitionDescriptionBold ranking leaderboard leaderboardType competitionName participants participantsLimit avatar
    username performance joinCompetition join joinDemo joinedWith accountToParticipateCompetition bestPerformers
    joinCompetitionTermsAndConditions joinCompetitionTermsAndConditionsAccept requirementsNotMatch
    accountJoinedCompetition cashback gift places passed notPassed topImprovers rankings endsIn startsIn you competitor
    previous current difference rank calculationNotification noInProgressCompetitions noCompetitions noCompetitors
    morePrizes andOther account joinedCompetitions noAccountsAvailable totalParticipants activeParticipants
    kickedParticipants empty_title_type affiliate_with_reset isReadonlyAccountDescription hallOfFame prizesWon wins
    inPrize podium podiums totalEquity earnings performanceChart disqualifiedFromCompetitions disqualified equityLabel
    loadingTradingChart initializeTradingChart drawingTradingChart accountHasBeenDeleted oneClickTrading confirmTPSL
    placeOrderAt
  `,
  {
    notisInvestor: 'competitions.notIsInvestor',
    notisProvider: 'competitions.notIsProvider',
    joinCompetitionSuccess: 'competitions.successTitle',
    joinCompetitionSuccessSubtitle: 'competitions.successSubtitle',
    competitionJoined: 'competitions.joined',
    ranksPlural: 'competitions.ranks.plural',
    ranksSingle: 'competitions.ranks.single',
    demoCompetitionDialogDescription: 'competitions.demo_competition_dialog_description',
    funded_account_manager_title: 'competitions.tiers.funded_account_manager.title',
    top_performer_title: 'competitions.tiers.top_performer.title',
    seven_day_showdown_title: 'competitions.tiers.seven_day_showdown.title',
    demo_seven_day_showdown_title: 'competitions.tiers.demo_seven_day_showdown.title',
    five_day_showdown_title: 'competitions.tiers.five_day_showdown.title',
    daily_challenge_title: 'competitions.tiers.daily_challenge.title',
    competitionPrizes_title: 'competitions.tiers.competitionPrizes.title',
    demo_seven_day_showdown_sniper_title: 'competitions.tiers.demo_seven_day_showdown_sniper.title',
    alt_demo_seven_day_showdown_sniper_title: 'competitions.tiers.alt_demo_seven_day_showdown_sniper.title',
    seven_day_showdown_with_reset_title: 'competitions.tiers.seven_day_showdown_with_reset.title',
    alt_seven_day_showdown_with_reset_title: 'competitions.tiers.alt_seven_day_showdown_with_reset.title',
    mega_competition_with_reset_title: 'competitions.tiers.mega_competition_with_reset.title',
    mega_competition_special_title: 'competitions.tiers.mega_competition_special.title',
  },
);

export const CompetitionKeys = { ...tiers, ...others };
