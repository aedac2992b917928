import { AccountType, ErrorType } from '@members-area/data-access-account-management';
import { refusalTypeOf } from '@wv/domains/shared/data-access';

const shared = {
  [ErrorType.BlacklistedEmail]: 'additional_accounts_theEmailUsed',
  [ErrorType.TokenNotFound]: 'additional_accounts_basedOnTheInformation',
  [ErrorType.InternalServerError]: 'additional_accounts_unexpected_error',
};

/** Why there is no new account: the key of the text by the gateway's type of refusal. */
export const AccountCreationErrorMessages: Record<AccountType, Partial<Record<string, string>>> = {
  [AccountType.Demo]: { ...shared, [ErrorType.ContainsMaxLimitOfDemoAccount]: 'additional_accounts_max_demo_acc' },
  [AccountType.Real]: {
    ...shared,
    [ErrorType.ContainsMaxLimitOfRealAccount]: 'additional_accounts_maximum_number_real_accounts_reached',
  },
};

export const creationErrorMessageOf = (type: AccountType, error: unknown): string =>
  AccountCreationErrorMessages[type][refusalTypeOf(error)] ?? 'additional_accounts_somethingWentWrong';
