import { PATHS } from '@wv/core/config';
import { SocialTradingStatus } from '@wv/domains/shared/config';
import type { TradingAccount } from '@wv/domains/shared/user';
import { type Notification, NotificationCategory, NotificationType } from './notification-records';

/** What opening a notification does, in this order. */
export interface Opening {
  /** The keys of a question to ask first. */
  confirm?: { header: string; action: string; account: TradingAccount };
  switchTo?: number;
  /** A page of the application, without the leading "/". */
  go?: string;
  /** A page on top of the inbox. */
  push?: 'documents' | 'promotion';
}

const HEADERS: Partial<Record<NotificationType, string>> = {
  [NotificationType.PriceAlert]: 'notif_center_push_priceAlertTriggered',
  [NotificationType.TakeProfit]: 'notif_center_push_takeProfitTriggered',
  [NotificationType.PendingOrderExecution]: 'notif_center_push_pendingOrderExecuted',
  [NotificationType.PendingOrderExpiration]: 'notif_center_push_pendingOrderExpired',
  [NotificationType.StopLoss]: 'notif_center_push_stopLossTriggered',
  [NotificationType.StopOut]: 'notif_center_push_accountHasStoppedOut',
};
/** Where the client sees what became of it. */
const PAGES: Partial<Record<NotificationType, string>> = {
  [NotificationType.TakeProfit]: PATHS.tradesHistory,
  [NotificationType.StopLoss]: PATHS.tradesHistory,
  [NotificationType.PendingOrderExecution]: PATHS.tradesPositions,
};
/** They trade by others' rules, and their trades are shown elsewhere. */
const APART: readonly string[] = [SocialTradingStatus.Investor, SocialTradingStatus.Competition];

/** Nothing for a notification that leads nowhere, as for an account that is gone. */
export function planOpening(
  { category, type, content, tradingAccountId }: Notification,
  accounts: readonly TradingAccount[],
  active: number | null,
): Opening {
  if (category === NotificationCategory.Account) return { push: 'documents' };
  if (category === NotificationCategory.Promotion) return { push: 'promotion' };

  const account = accounts.find((each) => each.tradingAccountId === tradingAccountId);
  if (!account || APART.includes(account.socialTradingStatus ?? '')) return {};
  const isActive = account.tradingAccountId === active;
  const header = HEADERS[type] ?? content.title;
  const switchTo = isActive ? undefined : account.tradingAccountId;
  if (category === NotificationCategory.PriceAlerts) {
    const go = content.symbol ? `${PATHS.trades}/${encodeURIComponent(content.symbol)}` : PATHS.trades;
    return isActive ? { go } : { confirm: { header, action: 'notif_scc_switchToAccountName', account }, switchTo, go };
  }
  const go = PAGES[type];
  if (!isActive) return { confirm: { header, action: 'notif_scc_switchToAccountName', account }, switchTo, go };
  return go ? { go } : { confirm: { header, action: 'notif_scc_seeTradesHistory', account }, go: PATHS.tradesHistory };
}
