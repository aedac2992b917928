import type { NewAccount } from '@members-area/data-access-account-management';

/** The session that knows of a new investor account. */
export type InvestorAccountTokens = NewAccount;
