import type { BadgeTone } from '@wv/design-system/badge';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import type { TradingAccount } from '@wv/domains/shared/user';

export interface AccountLabel {
  text: string;
  tone: BadgeTone;
}

/** What a client should know about the account of a notification; an account that is gone is archived. */
export const ACCOUNT_LABELS = {
  demo: { text: 'notif_scc_label_demo', tone: 'demo' },
  archived: { text: 'notif_scc_label_archived', tone: 'quiet' },
  investor: { text: 'notif_scc_label_investor', tone: 'warning' },
  strategyManager: { text: 'notif_scc_label_strategyManager', tone: 'bad' },
  competition: { text: 'notif_scc_label_competition', tone: 'brand' },
} as const satisfies Record<string, AccountLabel>;

export function getLabelsByAccountId(
  id: number | undefined,
  demoAccounts: readonly TradingAccount[],
  realAccounts: readonly TradingAccount[],
): AccountLabel[] {
  if (!id) return [];
  const isWanted = ({ tradingAccountId }: TradingAccount) => tradingAccountId === id;
  const demo = demoAccounts.find(isWanted);
  const account = demo ?? realAccounts.find(isWanted);
  if (!account) return [ACCOUNT_LABELS.archived];
  const roles: Partial<Record<string, AccountLabel>> = {
    [SocialTradingStatus.Investor]: ACCOUNT_LABELS.investor,
    [SocialTradingStatus.StrategyManager]: ACCOUNT_LABELS.strategyManager,
    [SocialTradingStatus.Competition]: ACCOUNT_LABELS.competition,
  };
  const role = roles[account.socialTradingStatus ?? ''];
  return [...(demo ? [ACCOUNT_LABELS.demo] : []), ...(role ? [role] : [])];
}
