import type { HttpErrorResponse } from '@angular/common/http';
import type { ApiConfigFlat } from '@wv/social-trading/core/gateway';

/** The dialogs that list unmet requirements, by the ids under which competitions bring them. */
export const RequirementPopups = {
  TierRequirementsPopup: 'TierRequirementsPopup',
  CompetitionRequirementsPopup: 'CompetitionRequirementsPopup',
} as const;
export type RequirementPopup = (typeof RequirementPopups)[keyof typeof RequirementPopups];

/** How a refusal is recognised, and how it is explained: the keys of a title and a text, or a popup in their place. */
export interface ServerError {
  message?: string;
  type?: string;
  code?: string;
  status?: number;
  title?: string;
  description?: string;
  /** No message is to be shown. */
  hide?: boolean;
  popupComponent?: RequirementPopup;
  /** Takes the text from the answer. */
  serverMessage?: (answer: HttpErrorResponse) => string | undefined;
}

export type ErrorRow =
  | (ServerError & { status: number; endpoint?: undefined })
  | { endpoint: string; method: string | readonly string[]; types: readonly ServerError[] };

interface Reasons {
  reason?: readonly { message?: string }[];
}
const firstReason = (body: Reasons | null | undefined) => body?.reason?.[0]?.message;

const moderation = {
  message: 'ModerationFailed',
  title: 'error.ModerationFailedTitle',
  description: 'error.ModerationFailed',
};
const tooLong = { title: 'common.socialFeed', description: 'error.MaxAllowContentLimit' };
const suspended = { message: 'SubscriptionExistsButSuspended', description: 'error.SubscriptionExistsButSuspended' };
const limitReached = ['InvestmentLimitReached', 'StrategyInvestmentLimitReached'].map((message) => ({
  message,
  title: 'socialTrading.copyStrategy',
  description: 'error.StrategyInvestmentLimitReached',
}));
const blacklisted = { type: 'blacklistedEmail', hide: true };
const terms = { message: 'agree_terms', title: 'error.SomethingWentWrong', description: 'common.acceptTermsConditions' };
const { TierRequirementsPopup, CompetitionRequirementsPopup } = RequirementPopups;

/** The gateway's refusals. The first row that fits a request decides, so their order counts. */
export const serverErrors = (api: ApiConfigFlat): readonly ErrorRow[] => [
  {
    endpoint: api.competitionsResetPerformance,
    method: 'POST',
    types: [
      { message: 'CompetitionNotSupportedResetAction', description: 'error.CompetitionNotSupportedResetAction' },
      { message: 'UserNotPassedCompetitionResetRequirement', description: 'error.UserNotPassedCompetitionResetRequirement' },
      {
        message: 'AccountNotPassedRequirementsForJoinCompetitionTier',
        description: 'error.UserNotPassedCompetitionResetRequirement',
        hide: true,
        popupComponent: TierRequirementsPopup,
      },
    ],
  },
  { status: 423, description: 'common.suspendedFunctionality' },
  {
    endpoint: api.socialTradingGetWebtraderWebsocketsUri,
    method: 'POST',
    types: [{ message: 'WebTraderRequestFailed', hide: true }],
  },
  {
    endpoint: api.socialFeedPostsBase,
    method: 'GET',
    types: [
      {
        message: 'SocialNetworkProviderServerRequestError',
        title: 'common.socialFeed',
        description: 'error.SocialNetworkProviderServerRequestError',
      },
    ],
  },
  {
    endpoint: api.socialFeedPostsBase,
    method: 'POST',
    types: [
      moderation,
      { message: 'SizeExceed', ...tooLong },
      { message: 'MaxAllowContentLimit', ...tooLong },
      {
        message: 'CantGetContentCountException',
        title: 'common.socialFeed',
        description: 'error.CantGetContentCountException',
      },
    ],
  },
  {
    endpoint: api.socialFeedPostsBase,
    method: 'PUT',
    types: [moderation, { message: 'MaxAllowContentLimit', ...tooLong }, { message: 'SizeExceed', ...tooLong }],
  },
  { endpoint: api.socialFeedCommentsBase, method: ['POST', 'PUT'], types: [moderation] },
  {
    endpoint: api.accountsInvestors,
    method: 'POST',
    types: [
      { message: 'CountryIneligible', description: 'error.CountryIneligible' },
      { type: 'existingActiveSocialAccount', description: 'error.existingActiveSocialAccount' },
      { type: 'containsNoRealAccount', description: 'error.containsNoRealAccount' },
      blacklisted,
      { message: 'InvalidPartnerCode', description: 'error.InvalidPartnerCode' },
    ],
  },
  {
    endpoint: api.competitionsJoinCompetitionTier,
    method: 'POST',
    types: [
      {
        message: 'AccountNotPassedRequirementsForJoinCompetitionTier',
        description: 'error.AccountNotPassedRequirementsForJoinCompetitionTier',
        hide: true,
        popupComponent: TierRequirementsPopup,
      },
      { message: 'UserReachedMaximumAmountOfDemoAccounts', description: 'error.UserReachedMaximumAmountOfDemoAccounts' },
      { message: 'ForbiddenAction', description: 'error.UserAbuser' },
      { message: 'SomethingGoWrong', title: 'validationMessage.passwordValidation' },
    ],
  },
  {
    endpoint: api.userBase,
    method: 'PUT',
    types: [
      moderation,
      {
        message: 'UserRegistrationIncomplete',
        title: 'error.customerIsNotValidated',
        description: 'error.customerIsNotValidatedDescription',
      },
    ],
  },
  {
    endpoint: api.strategyProviderFields,
    method: 'GET',
    types: [
      {
        type: 'containsMaxLimitOfRealAccount',
        title: 'error.AccountLimitReached',
        description: 'error.AccountLimitReachedDescription',
      },
      {
        type: 'customerIsNotValidated',
        title: 'error.customerIsNotValidated',
        description: 'error.customerIsNotValidatedDescription',
      },
      { type: 'containsNoRealAccount', description: 'error.containsNoRealAccount' },
      blacklisted,
    ],
  },
  { endpoint: api.createInvestorAccountFields, method: 'GET', types: [blacklisted] },
  {
    endpoint: api.socialTradingStrategiesStrategySubscribe,
    method: 'POST',
    types: [
      {
        message: 'MinimumInvestmentRequired',
        title: 'socialTrading.copyStrategy',
        description: 'error.MinimumInvestmentRequired',
      },
      { message: 'IncorrectPassword', title: 'socialTrading.copyStrategy', description: 'error.incorrectPassword' },
      { message: 'CannotFollowStrategy', title: 'error.CannotFollowStrategyTitle', description: 'error.CannotFollowStrategy' },
      { message: 'NotEnoughFundsToInvest', title: 'socialTrading.copyStrategy', description: 'error.NotEnoughFundsToInvest' },
      {
        message: 'InternalSocialTradingRequestError',
        title: 'socialTrading.copyStrategy',
        description: 'error.InternalSocialTradingRequestError',
      },
      ...limitReached,
    ],
  },
  {
    endpoint: api.socialTradingSubscriptionUpdateInvestment,
    method: 'PATCH',
    types: [
      { ...suspended, title: 'portfolio.increaseInvestment' },
      ...limitReached,
      { message: 'NotEnoughFundsToInvest', title: 'socialTrading.copyStrategy', description: 'error.NotEnoughFundsToInvest' },
    ],
  },
  {
    endpoint: api.socialTradingSubscriptionUpdateRisks,
    method: 'PATCH',
    types: [
      { ...suspended, title: 'portfolio.riskManagement' },
      { message: 'StopLossAmountInvalid', title: 'portfolio.riskManagement', description: 'error.StopLossAmountInvalid' },
      {
        message: 'TakeProfitAmountInvalid',
        title: 'portfolio.riskManagement',
        description: 'error.TakeProfitAmountInvalidException',
      },
      {
        code: 'SubscriptionRiskLevelAlreadyReached',
        title: 'portfolio.riskManagement',
        description: 'error.TakeProfitAmountInvalidException',
      },
    ],
  },
  {
    endpoint: api.socialTradingSubscriptionUpdateMultiplierValue,
    method: 'PATCH',
    types: [{ ...suspended, title: 'common.allocationMultiplier' }, ...limitReached],
  },
  {
    endpoint: api.socialTradingSubscriptionExit,
    method: 'POST',
    types: [{ type: 'marketClosed', description: 'error.marketIsClosedForThisInstrument' }],
  },
  {
    endpoint: api.socialTradingStrategiesStrategy,
    method: 'GET',
    types: [{ message: 'StrategyNotFound', title: 'error.SomethingWentWrong', description: 'error.cannotFindStrategy' }],
  },
  {
    endpoint: api.socialTradingStrategiesBase,
    method: 'POST',
    types: [
      { message: 'The name has already been taken.', description: 'error.nameAlreadyTaken' },
      { message: 'MinimumEquityNotReached', description: 'error.MinimumEquityNotReached' },
      { message: 'MissingProfileId', description: 'error.MissingProfileId' },
      { message: 'MissingSocialTradingServerId', description: 'error.MissingSocialTradingServerId' },
      { message: 'InternalSocialTradingRequestFailed', description: 'error.InternalSocialTradingRequestFailed' },
      { message: 'CountryNotAllowedToCreateStrategy', description: 'error.CountryNotAllowedToCreateStrategy' },
      { message: 'UserNotAllowedToCreateStrategy', description: 'error.UserNotAllowedToCreateStrategy' },
      moderation,
      {
        message: 'partner_code',
        title: 'error.SomethingWentWrong',
        serverMessage: ({ error }) => firstReason(error?.payload),
      },
      terms,
    ],
  },
  {
    endpoint: api.socialTradingStrategiesBase,
    method: 'PATCH',
    types: [
      {
        message: 'The name has already been taken.',
        title: 'error.cannotEditStrategy',
        description: 'error.nameAlreadyTaken',
      },
      {
        message: 'CannotEditStrategy',
        title: 'error.cannotEditStrategy',
        description: 'error.cannotEditStrategyErrorDescription',
      },
      moderation,
    ],
  },
  {
    endpoint: api.socialTradingStrategiesStrategyToPublic,
    method: 'POST',
    types: [
      { message: 'StrategyCannotBePublic', title: 'error.SomethingWentWrong', description: 'error.StrategyCannotBePublic' },
    ],
  },
  {
    endpoint: api.userAvatar,
    method: 'POST',
    types: [moderation, { message: 'TooManyAttempts', description: 'error.TooManyAttempts' }],
  },
  {
    endpoint: api.createInvestorAccount,
    method: 'POST',
    types: [
      { message: 'partner_code', title: 'error.SomethingWentWrong', serverMessage: ({ error }) => firstReason(error) },
      terms,
    ],
  },
  {
    endpoint: 'pubapi/users/v1/user/account/close/real/web',
    method: 'GET',
    types: [{ message: 'Bad Request', hide: true }],
  },
  {
    endpoint: 'pubapi/users/v1/user/account/close/real',
    method: 'POST',
    types: [{ message: 'profile_password', hide: true }],
  },
  {
    endpoint: api.positionsUpdate,
    method: 'PATCH',
    types: [
      { message: 'wrong_stop_loss', title: 'error.SomethingWentWrong', description: 'error.wrong_stop_loss' },
      { message: 'wrong_take_profit', title: 'error.SomethingWentWrong', description: 'error.wrong_take_profit' },
    ],
  },
  {
    endpoint: api.socialCompetitionsCompetitionJoin,
    method: 'POST',
    types: [{ message: 'RequirementsNotPassed', hide: true, popupComponent: CompetitionRequirementsPopup }],
  },
  {
    endpoint: api.socialCompetitionsTradingCreateMarketOrder,
    method: 'POST',
    types: [
      { message: 'Trading disabled', description: 'error.marketIsClosedForThisInstrument' },
      { status: 500, description: 'error.marketIsClosedForThisInstrument' },
    ],
  },
];
