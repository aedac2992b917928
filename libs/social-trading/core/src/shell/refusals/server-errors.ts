import type { HttpErrorResponse } from '@angular/common/http';
import type { ApiConfigFlat } from '@wv/social-trading/core/gateway';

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
  /** The id under which competitions bring a dialog that lists what is missing. */
  popupComponent?: 'TierRequirementsPopup' | 'CompetitionRequirementsPopup';
  /** Takes the text from the answer. */
  serverMessage?: (answer: HttpErrorResponse) => string | undefined;
}

export type ErrorRow =
  | (ServerError & { status: number; endpoint?: undefined })
  | { endpoint: string; method: string | readonly string[]; types: readonly ServerError[] };

interface Reasons {
  reason?: readonly { message?: string }[];
}
const on = (method: string | readonly string[], endpoint: string, types: readonly ServerError[]): ErrorRow => ({
  endpoint,
  method,
  types,
});

/** Refusals whose texts have their names, below a title if one is given. */
const named = (keys: readonly `error.${string}`[], title?: string): ServerError[] =>
  keys.map((description) => ({ message: description.replace('error.', ''), ...(title && { title }), description }));

const moderation = {
  message: 'ModerationFailed',
  title: 'error.ModerationFailedTitle',
  description: 'error.ModerationFailed',
};
const tooLong = ['SizeExceed', 'MaxAllowContentLimit'].map((message) => ({
  message,
  title: 'common.socialFeed',
  description: 'error.MaxAllowContentLimit',
}));
const suspended = (title: string) => named(['error.SubscriptionExistsButSuspended'], title);
const limitReached = ['InvestmentLimitReached', 'StrategyInvestmentLimitReached'].map((message) => ({
  message,
  title: 'socialTrading.copyStrategy',
  description: 'error.StrategyInvestmentLimitReached',
}));
const notVerified = { title: 'error.customerIsNotValidated', description: 'error.customerIsNotValidatedDescription' };
const noRealAccount = { type: 'containsNoRealAccount', description: 'error.containsNoRealAccount' };
const blacklisted = { type: 'blacklistedEmail', hide: true };
const nameTaken = { message: 'The name has already been taken.', description: 'error.nameAlreadyTaken' };
const marketClosed = { description: 'error.marketIsClosedForThisInstrument' };
const noTarget = { title: 'portfolio.riskManagement', description: 'error.TakeProfitAmountInvalidException' };
const hasInvestorAccount = { type: 'existingActiveSocialAccount', description: 'error.existingActiveSocialAccount' };
const terms = { message: 'agree_terms', title: 'error.SomethingWentWrong', description: 'common.acceptTermsConditions' };
const partnerCode = (reasonsIn: (answer: HttpErrorResponse) => Reasons | null | undefined): ServerError => ({
  message: 'partner_code',
  title: 'error.SomethingWentWrong',
  serverMessage: (answer) => reasonsIn(answer)?.reason?.[0]?.message,
});
const tierNotOpen = {
  message: 'AccountNotPassedRequirementsForJoinCompetitionTier',
  hide: true,
  popupComponent: 'TierRequirementsPopup',
} as const;

/** The gateway's refusals. The first row that fits a request decides, so their order counts. */
export const serverErrors = (api: ApiConfigFlat): readonly ErrorRow[] => [
  on('POST', api.competitionsResetPerformance, [
    ...named(['error.CompetitionNotSupportedResetAction', 'error.UserNotPassedCompetitionResetRequirement']),
    { ...tierNotOpen, description: 'error.UserNotPassedCompetitionResetRequirement' },
  ]),
  { status: 423, description: 'common.suspendedFunctionality' },
  on('POST', api.socialTradingGetWebtraderWebsocketsUri, [{ message: 'WebTraderRequestFailed', hide: true }]),
  on('GET', api.socialFeedPostsBase, named(['error.SocialNetworkProviderServerRequestError'], 'common.socialFeed')),
  on('POST', api.socialFeedPostsBase, [
    moderation,
    ...tooLong,
    ...named(['error.CantGetContentCountException'], 'common.socialFeed'),
  ]),
  on('PUT', api.socialFeedPostsBase, [moderation, ...tooLong]),
  on(['POST', 'PUT'], api.socialFeedCommentsBase, [moderation]),
  on('POST', api.accountsInvestors, [
    ...named(['error.CountryIneligible', 'error.InvalidPartnerCode']),
    hasInvestorAccount,
    noRealAccount,
    blacklisted,
  ]),
  on('POST', api.competitionsJoinCompetitionTier, [
    { ...tierNotOpen, description: 'error.AccountNotPassedRequirementsForJoinCompetitionTier' },
    ...named(['error.UserReachedMaximumAmountOfDemoAccounts']),
    { message: 'ForbiddenAction', description: 'error.UserAbuser' },
    { message: 'SomethingGoWrong', title: 'validationMessage.passwordValidation' },
  ]),
  on('PUT', api.userBase, [moderation, { message: 'UserRegistrationIncomplete', ...notVerified }]),
  on('GET', api.strategyProviderFields, [
    {
      type: 'containsMaxLimitOfRealAccount',
      title: 'error.AccountLimitReached',
      description: 'error.AccountLimitReachedDescription',
    },
    { type: 'customerIsNotValidated', ...notVerified },
    noRealAccount,
    blacklisted,
  ]),
  on('GET', api.createInvestorAccountFields, [blacklisted]),
  on('POST', api.socialTradingStrategiesStrategySubscribe, [
    ...named(
      ['error.MinimumInvestmentRequired', 'error.NotEnoughFundsToInvest', 'error.InternalSocialTradingRequestError'],
      'socialTrading.copyStrategy',
    ),
    { message: 'IncorrectPassword', title: 'socialTrading.copyStrategy', description: 'error.incorrectPassword' },
    ...named(['error.CannotFollowStrategy'], 'error.CannotFollowStrategyTitle'),
    ...limitReached,
  ]),
  on('PATCH', api.socialTradingSubscriptionUpdateInvestment, [
    ...suspended('portfolio.increaseInvestment'),
    ...limitReached,
    ...named(['error.NotEnoughFundsToInvest'], 'socialTrading.copyStrategy'),
  ]),
  on('PATCH', api.socialTradingSubscriptionUpdateRisks, [
    ...suspended('portfolio.riskManagement'),
    ...named(['error.StopLossAmountInvalid'], 'portfolio.riskManagement'),
    { message: 'TakeProfitAmountInvalid', ...noTarget },
    { code: 'SubscriptionRiskLevelAlreadyReached', ...noTarget },
  ]),
  on('PATCH', api.socialTradingSubscriptionUpdateMultiplierValue, [...suspended('common.allocationMultiplier'), ...limitReached]),
  on('POST', api.socialTradingSubscriptionExit, [{ type: 'marketClosed', description: 'error.copyGoesOn' }]),
  on('GET', api.socialTradingStrategiesStrategy, [
    { message: 'StrategyNotFound', title: 'error.SomethingWentWrong', description: 'error.cannotFindStrategy' },
  ]),
  on('POST', api.socialTradingStrategiesBase, [
    nameTaken,
    ...named(['error.MinimumEquityNotReached', 'error.MissingProfileId', 'error.MissingSocialTradingServerId']),
    ...named(['error.InternalSocialTradingRequestFailed', 'error.CountryNotAllowedToCreateStrategy']),
    ...named(['error.UserNotAllowedToCreateStrategy']),
    moderation,
    partnerCode(({ error }) => error?.payload),
    terms,
  ]),
  on('PATCH', api.socialTradingStrategiesBase, [
    { ...nameTaken, title: 'error.cannotEditStrategy' },
    {
      message: 'CannotEditStrategy',
      title: 'error.cannotEditStrategy',
      description: 'error.cannotEditStrategyErrorDescription',
    },
    moderation,
  ]),
  on('POST', api.socialTradingStrategiesStrategyToPublic, named(['error.StrategyCannotBePublic'], 'error.SomethingWentWrong')),
  on('POST', api.userAvatar, [moderation, ...named(['error.TooManyAttempts'])]),
  on('POST', api.createInvestorAccount, [partnerCode(({ error }) => error), terms, hasInvestorAccount]),
  on('GET', 'pubapi/users/v1/user/account/close/real/web', [{ message: 'Bad Request', hide: true }]),
  on('POST', 'pubapi/users/v1/user/account/close/real', [{ message: 'profile_password', hide: true }]),
  on('PATCH', api.positionsUpdate, named(['error.wrong_stop_loss', 'error.wrong_take_profit'], 'error.SomethingWentWrong')),
  on('POST', api.socialCompetitionsCompetitionJoin, [
    { message: 'RequirementsNotPassed', hide: true, popupComponent: 'CompetitionRequirementsPopup' },
  ]),
  on('POST', api.socialCompetitionsTradingCreateMarketOrder, [
    { message: 'Trading disabled', ...marketClosed },
    { status: 500, ...marketClosed },
  ]),
];
