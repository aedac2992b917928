import { keys } from '../../keys/keys';

export const ErrorKeys = keys(
  'error',
  `
    incorrectPassword SocialNetworkProviderServerRequestError CantGetContentCountException
    SubscriptionExistsButSuspended AccountLimitReached TakeProfitAmountInvalidException StopLossAmountInvalid
    MaxAllowContentLimit idleTimeout InvalidCountryCode AccountNotPassedRequirementsForJoinCompetitionTier
    UserReachedMaximumAmountOfDemoAccounts NoStrategyInSubscription AccountLimitReachedDescription
    customerIsNotValidated customerIsNotValidatedDescription containsNoRealAccount MinimumEquityNotReached
    MinimumInvestmentRequired MissingProfileId MissingSocialTradingServerId InternalSocialTradingRequestFailed
    CountryNotAllowedToCreateStrategy UserNotAllowedToCreateStrategy UserAbuser ModerationFailed ModerationFailedTitle
    CountryIneligible CannotFollowStrategy CannotFollowStrategyTitle StrategyCannotBePublic existingActiveSocialAccount
    NotEnoughFundsToInvest StrategyInvestmentLimitReached InternalSocialTradingRequestError nameAlreadyTaken
    cannotFindStrategy cannotEditStrategy name cannotEditStrategyErrorDescription TooManyAttempts InvalidPartnerCode
    CompetitionNotSupportedResetAction UserNotPassedCompetitionResetRequirement LivePriceIsNotAvailable
    NetworkConnectivity InvalidCredentials SymbolNotFound AllocationLimitReached wrong_stop_loss wrong_take_profit
    marketIsClosedForThisInstrument
  `,
  {
    somethingWentWrong: 'error.SomethingWentWrong',
    internalRequestFailed: 'error.InternalRequestFailed',
    accountInvalidKyc: 'error.AccountInvalidKyc',
    accountDisabled: 'error.AccountDisabled',
    accountNotEnabled: 'error.AccountNotEnabled',
    accountIsReadOnly: 'error.AccountIsReadOnly',
    manualErrorsStatus600: 'error.ManualErrorsStatus600',
    missingSessionId: 'error.MissingSessionId',
    notFound: 'error.NotFound',
    RequirementsNotPassed: 'error.AccountNotPassedRequirementsForJoinCompetition',
    WeeklyDemoLimit: 'error.ReachedLimitAttemptsForJoinCompetition',
    blacklistedEmail: 'blacklistedEmail',
  },
);
