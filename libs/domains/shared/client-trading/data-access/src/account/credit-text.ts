import { SocialTradingStatus } from '@wv/domains/shared/config';

/** The key of what an account's credit is called: in an investor account, it is the client's own money in their copies. */
export const creditTextOf = (account: { socialTradingStatus: string | null } | undefined): string =>
  account?.socialTradingStatus === SocialTradingStatus.Investor ? 'portfolio_invested' : 'account_credit';
