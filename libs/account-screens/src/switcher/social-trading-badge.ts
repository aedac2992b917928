import { AccountType, AccountTypeLabels } from '@members-area/data-access-account-management';
import type { BadgeTone } from '@wv/design-system/badge';
import { SocialTradingStatus } from '@wv/domains/shared/config';

export interface AccountBadge {
  /** The key of its text. */
  text: string;
  tone: BadgeTone;
}

const BADGES: Partial<Record<string, AccountBadge>> = {
  [SocialTradingStatus.Competition]: { text: 'view_account_info_competition', tone: 'brand' },
  [SocialTradingStatus.StrategyManager]: { text: 'view_account_info_label_stragetyManager', tone: 'bad' },
  [SocialTradingStatus.Investor]: { text: 'view_account_info_label_investor', tone: 'warning' },
};

/** An account's role in social trading; most have none. */
export const socialTradingBadgeOf = (status: string | null): AccountBadge | undefined => BADGES[status ?? ''];

/** Where an account has one badge alone: a role says more than its type. */
export const badgeOfAccount = (status: string | null, isReal: boolean): AccountBadge =>
  socialTradingBadgeOf(status) ??
  (isReal
    ? { text: AccountTypeLabels[AccountType.Real], tone: 'real' }
    : { text: AccountTypeLabels[AccountType.Demo], tone: 'demo' });
