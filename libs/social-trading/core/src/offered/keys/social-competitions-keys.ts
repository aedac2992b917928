import { keys } from '../../keys/keys';

export const SocialCompetitionsKeys = keys(
  'socialCompetitions',
  `
    closeAll maxLossReached maxLossLevel minPositions minTradeVolume demoBannerDescription demoIndiaBannerDescription
    demoUAEBannerDescription demoMoroccoBannerDescription oneVOneBannerDescription prizePoolInfo guaranteedAmountInfo
    entryFeeInfo rebuyFeeInfo revealFeeInfo rebuysInfo revealsInfo entryThresholdInfo rebuysThresholdInfo
    revealsThresholdInfo walletImportantInfo moreInfo findCompetitions onlineUsers livePrizes chat timeToStart
    joinedEnded joinChallenge competeConquer tradesExecuted howWorks cashPaid traders noConversations writeMessage
    participating prizePoolType rebuy dateEnded timeUntilStart reveal entryFee transactions payments maxAllowed ends
    joinSuccessMessage viewCompetitionButton losing winning closed open won lost openClosedTitle wonLostTitle
    paymentNotification orderNotification ordersReveal ordersRevealed competitionStarted competitionEnded
    unlockExclusiveStasDialogTitle unlockExclusiveStasDialogSubtitle unlockExclusiveStasDialogFeeText
    unlockExclusiveStasDialogSubmitButton unlockExclusiveStasSuccessMessage trader statistics startCompeting
    startCompetingTitle startCompetingDescription activeCompetitions live endsOn guaranteeAmount reEnter joinFee
    rebuyFee confirmRebuy rebuyTooltipText revealFee buyIns rebuys reveals buyInsThreshold rebuysThreshold
    revealsThreshold doYouWantToJoin doYouWantToJoinForFree information info demo real paid oneVsOne freePractice
    fromAccount toAccount minTransfer addToWallet amount insufficientFunds transfer notEnoughFundsFor
    accountHasZeroBalance notRealUsdAccounts addToWalletRequestSuccessful addToWalletRequestSuccessfulMessage
    competitionVersionOnWay loadingLivePrices oneClickTradingInformation maxLoss kickedParticipants unlimited
    maxLossInfo timeRemaining trading demoLimit sumEquity isAccountTypeEnabled_in isAccountTypeEnabled_not_in
    isAssetAllocationClassEnabled_in isAssetAllocationClassEnabled_not_in isCountryEnabled_in isCountryEnabled_not_in
    isAffiliateEnabled_in isAffiliateEnabled_not_in isSymbolEnabled_in isSymbolEnabled_not_in demoLimitAndSumEquity
    activeParticipants readyToTrade confirmCloseAll maxParticipants maxParticipantsReached full
    maxParticipantsReachedTooltip maxParticipantsTooltip depositNow viewPaidCompetition
  `,
  {
    paidBannerDescription: 'paid_competitions_bannerText',
    treadingArena: 'socialCompetitions.tradingArena',
    notisInvestor: 'socialCompetitions.notIsInvestor',
    notisProvider: 'socialCompetitions.notIsProvider',
  },
);
