import { keys } from '../../keys/keys';

export const CommonKeys = keys(
  'common',
  `
    AccountIsInvestor created joined months hour minute inactive maxDrawdownChartLabel investmentOrFixedMultiplier
    userAvatar fixedMultiplier investmentType minInvestment view buy sell success graph filter dashboard socialTrading
    trading socialFeed portfolio competitions competition tradingForInvestorAccountDisabled initialEquity settings
    providerArea free deposit withdraw stopLoss takeProfit days dayLabel hr min sec hours minutes second seconds notSet
    add suggestedTrackers positions proceed next english spanish russian chinese german italian dark light description
    suggestedTraders suggestedStrategies socialFeedComments showAll showLess createInvestor search return investors
    commission invested confirm digits profit profitLoss profitInUsd investment multiplier newInvestment
    currentInvestment investmentAmount stopLossTakeProfit subscribed status feesPaid fee fees feesReceived
    noResultsFound strategies source strategyName tradingFrequencyDescription startDate unsubscribedAt platform name
    currency paused active history stopped total eligible ineligibilityReason symbol type contractSize volume swaps
    positionsCount weightedPrice currentPrice openPrice closePrice openTime closeTime lastPrice assetType reason
    performance equities accountLogin save clear livePrice day weekDays monthDays quarterDays daily allTime
    performanceChartWarning footerWarning action importantInformation noDescription usedMargin tradesLost tradesWon
    popular winners losers goBack reset resetPerformance resetPerformanceDescription
    socialCompetitionResetPerformanceDescription manageYourStrategies visitManagerArea
    aggregatedPositionsInformationTooltip readMore pageNotFound404 goToHomePage closePosition closePositions cancel
    createStrategyTable client password confirmPassword passwordProtectedStrategy passwordProtectedStrategyInfo
    passwordProtectedStrategyOptional createInvestorAccount createStrategyForCopyStrategy allocationMultiplier
    currentMultiplierAllocation newMultiplierAllocation exited risk returns topTraded yourself topPerformer
    todaysPerformance maxEquity close closed dataIsUpdated updatedAt internalTransfer withdrawal live locked
    requiredSymbols open openPositions dataUpdatedOnceHour marginCall stopOut goToMA sessionExtended
    createInvestorTermsConditions newStrategyNote emailNotificationTitle emailNotificationSubtitle
    emailNotificationMessage manager investor youWillBeNotifiedSoon acceptTermsConditions socialNetwork
    strategyNoPositions changeSearchTerms investorProfile addedToWaitingList inWaitingList willNotifyASAP
    continueAsManager managerSellingPoint1 managerSellingPoint2 managerSellingPoint3 managerSellingPoint4
    investorSellingPoint1 investorSellingPoint2 investorSellingPoint3 investorSellingPoint4 yes no selectAndContinue
    date notParticipating notJoined lastFiftyPositionShown suspendedFunctionality totalProfit openProfit closedProfit
    all managerZeroEquity strategyOrUsername copied copy of copyQrCode or serverHost readonly accountStatus showOriginal
    translate failed selectSymbol selectStrategy perPage selectDate endDate showFilter failedToGetAccountTypes download
    since selectAll strategy_account wallet lastEquity disqualified order marketOrder limitOrder orderType
    orderExpiration campaign manageCampaigns currentCampaignId newCampaignId selectCID selectAFFID campaignName
    currentCampaignInfo newCampaignInfo orderExecutedDescription orderExecutedTitle orderClosedDescription
    orderClosedTitle orderUpdatedDescription orderUpdatedTitle orderWatchlistUpdated pleaseTryAgainLater expand minimize
    advanced compact title transactionDetails edit partialClose areYouSureCancel direction login program comment
    placeOrder passed stats assessments new fullscreen exitFullscreen addFunds
  `,
  {
    apexChartLocale: 'apexChartLocale',
    socialCompetitionTooltipRebuyLimitReached: 'common.socialCompetitionResetTooltipRebuyLimitReached',
    TPSL: 'common.tpsl',
    gotIt: 'common.GotIt',
  },
);
