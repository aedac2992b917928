import { Service } from '@angular/core';

const api = 'pubapi/social-trading/v1';
const login = 'pubapi/users/v1/social/login';
const competition = `${api}/social-competitions/{id}`;
const competitionAccounts = `${api}/social-competition-accounts`;
const tiers = `${api}/tiered-competitions`;

/** The paths of copy trading and competitions, below the base address. They aren't in `API`, which every page loads. */
@Service()
export class ApiConfigFlat {
  readonly userBase = `${api}/user`;
  readonly userSocialTrading = `${api}/user/social-trading`;
  readonly userAvatar = `${api}/user/avatar`;
  readonly userWallet = `${api}/user/wallet`;
  readonly userWalletTransactions = `${api}/user/wallet/transactions`;
  readonly userWatchlist = `${api}/user/watchlist/{id}`;
  readonly userWaitingList = `${api}/user/waiting-list`;
  readonly staticResourcesAvatars = `${api}/static-resources/avatars`;
  readonly accountsAccountTypes = `${api}/accounts/types`;
  readonly accountsInvestors = `${api}/accounts/investors`;
  readonly exchangeRateBase = `${api}/exchange-rates`;

  readonly regApiUsersloginMt5 = `${login}/account`;
  readonly regApiUsersloginEmail = `${login}/email`;
  readonly regApiUsersloginRefreshToken = `${login}/refresh`;
  readonly sessionExtendPublic = `${api}/session/extend`;
  readonly sessionExtendRefresh = `${api}/session/refresh`;
  readonly maintenanceStatus = `${api}/maintenance`;
  readonly socialTradingGetWebtraderWebsocketsUri = `${api}/webtrader/socket-uri`;

  readonly socialCompetitionsBase = `${api}/social-competitions`;
  readonly socialCompetitionsCompetition = competition;
  readonly socialCompetitionsCompetitionPayments = `${competition}/payments`;
  readonly socialCompetitionsCompetitionParticipantsCount = `${competition}/participants-count`;
  readonly socialCompetitionsCompetitionPrizes = `${competition}/prizes`;
  readonly socialCompetitionsCompetitionRankings = `${competition}/rankings`;
  readonly socialCompetitionsCompetitionJoin = `${competition}/join`;
  readonly socialCompetitionsCompetitionMatch = `${competition}/match`;
  readonly socialCompetitionsCompetitionRebuy = `${competition}/rebuy`;
  readonly socialCompetitionsCompetitionReveal = `${competition}/reveal`;
  readonly socialCompetitionsCompetitionParticipant = `${competition}/participants/{profileId}`;
  readonly getSocialCompetitionStats = `${competition}/stats`;
  readonly socialCompetitionsCompetitionHistory = `${api}/competition-history`;
  readonly socialCompetitionsHofBase = `${api}/hall-of-fame`;
  readonly socialCompetitionsHofProfileIds = `${api}/hall-of-fame/profile-ids`;
  readonly getSocialTradingAccountBalance = `${api}/accounts/{login}/balance`;
  readonly socialCompetitionsAccountBase = competitionAccounts;
  readonly socialCompetitionsAccountBalance = `${competitionAccounts}/{id}/balance`;
  readonly socialCompetitionAccountTransfer = `${competitionAccounts}/{id}/transfer`;

  readonly competitionsBase = tiers;
  readonly competitionsGetSingleLeaderboard = `${tiers}/{id}/leaderboard`;
  readonly competitionsGetCompetitionTiers = `${tiers}/tiers`;
  readonly competitionsJoinCompetitionTier = `${tiers}/tiers/{id}/join`;
  readonly competitionsResetPerformance = `${tiers}/tiers/{id}/reset`;

  readonly socialTradingStrategiesBase = `${api}/strategies`;
  readonly socialTradingStrategiesStrategy = `${api}/strategies/{id}`;
  readonly socialTradingStrategiesStrategySubscribe = `${api}/strategies/{id}/subscribe`;
  readonly socialTradingStrategiesStrategyStatistics = `${api}/strategies/{id}/statistics`;
  readonly socialTradingStrategiesStrategyPositions = `${api}/strategies/{id}/positions`;
  readonly socialTradingStrategiesStrategyTranslation = `${api}/strategies/{id}/translation`;
  readonly socialTradingStrategiesStrategyInvestors = `${api}/strategies/{id}/investors`;
  readonly socialTradingStrategiesStrategyFees = `${api}/strategies/{id}/fees`;
  readonly socialTradingStrategiesStrategyToPublic = `${api}/strategy-visibility/{id}/public`;

  readonly socialTradingSubscriptionsBase = `${api}/subscriptions`;
  readonly socialTradingSubscriptionsClosed = `${api}/closed-subscriptions`;
  readonly socialTradingSubscription = `${api}/subscriptions/{id}`;
  readonly socialTradingSubscriptionSymbols = `${api}/subscriptions/{id}/symbols`;
  readonly socialTradingSubscriptionPause = `${api}/subscriptions/{id}/pause`;
  readonly socialTradingSubscriptionResume = `${api}/subscriptions/{id}/resume`;
  readonly socialTradingSubscriptionExit = `${api}/subscriptions/{id}/exit`;
  readonly socialTradingSubscriptionUpdateInvestment = `${api}/subscriptions/{id}/investment`;
  readonly socialTradingSubscriptionUpdateRisks = `${api}/subscriptions/{id}/risks`;
  readonly socialTradingSubscriptionUpdateMultiplierValue = `${api}/subscriptions/{id}/multiplier`;

  readonly socialTradingPositions = `${api}/positions`;
  readonly socialTradingClosedPositions = `${api}/closed-positions`;

  readonly strategyProviderFields = `${api}/strategy-provider/fields`;
  readonly createInvestorAccountFields = `${api}/investor-registration/fields`;
  readonly createInvestorAccount = `${api}/investor-registration`;

  // Orders for a competition's account are ordinary ones.
  readonly socialCompetitionsTradingCreateMarketOrder = 'pubapi/trades/v1/orders/market';
  readonly positionsUpdate = 'pubapi/trades/v1/positions/{id}';

  readonly socialFeedPostsBase = `${api}/feed/posts`;
  readonly socialFeedCommentsBase = `${api}/feed/comments`;
}
