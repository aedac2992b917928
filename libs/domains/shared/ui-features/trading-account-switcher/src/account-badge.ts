import type { BadgeTone } from '@wv/design-system/badge';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import type { TradingAccount } from '@wv/domains/shared/user';

const ROLES: Partial<Record<string, { text: string; tone: BadgeTone }>> = {
  [SocialTradingStatus.StrategyManager]: { text: 'account_list_strategyManager', tone: 'bad' },
  [SocialTradingStatus.Investor]: { text: 'account_list_investor', tone: 'brand' },
};

/** What kind of account it is: a role in social trading says more than real or demo. */
export const badgeOfAccount = ({ socialTradingStatus }: TradingAccount, isDemo: boolean): { text: string; tone: BadgeTone } =>
  ROLES[socialTradingStatus ?? ''] ??
  (isDemo ? { text: 'account_list_demo', tone: 'demo' } : { text: 'account_list_real', tone: 'real' });
