import { SocialTradingStatus } from '@wv/domains/shared/config';
import type { TradingAccount } from '@wv/domains/shared/user';
import type { Notification } from './notification-records';
import { planOpening } from './plan-opening';

const account = (tradingAccountId: number, socialTradingStatus?: string) =>
  ({ tradingAccountId, name: `Account ${tradingAccountId}`, socialTradingStatus }) as TradingAccount;
const accounts = [account(1), account(2), account(3, SocialTradingStatus.Investor)];

it.each([
  { category: 'trading', type: 'stopLoss', on: 1, go: 'trades/history' },
  { category: 'trading', type: 'stopLoss', on: 2, asks: 'notif_scc_switchToAccountName', switchTo: 2, go: 'trades/history' },
  { category: 'trading', type: 'pendingOrderExecution', on: 1, go: 'trades/positions' },
  { category: 'trading', type: 'stopOut', on: 1, asks: 'notif_scc_seeTradesHistory', go: 'trades/history' },
  { category: 'trading', type: 'stopOut', on: 2, asks: 'notif_scc_switchToAccountName', switchTo: 2 },
  { category: 'trading', type: 'stopLoss', on: 3 },
  { category: 'trading', type: 'stopLoss', on: 9 },
  { category: 'priceAlerts', type: 'priceAlert', on: 1, go: 'trades/US%2F500' },
  {
    category: 'priceAlerts',
    type: 'priceAlert',
    on: 2,
    asks: 'notif_scc_switchToAccountName',
    switchTo: 2,
    go: 'trades/US%2F500',
  },
  { category: 'account', type: 'persistent', on: 1, push: 'documents' },
  { category: 'account', type: 'persistent', on: 1, action: 'openFundingHistoryScreen', go: 'payment/transactions-history' },
  { category: 'promotion', type: 'soliticsPromotion', on: 1, push: 'promotion' },
])('opens $category $type of account $on', ({ category, type, on, asks, action, ...wanted }) => {
  const notification = {
    category,
    type,
    tradingAccountId: on,
    content: { title: 'Title', symbol: 'US/500', action: { type: action } },
  };
  const { confirm, ...plan } = planOpening(notification as Notification, accounts, 1);
  expect({ ...plan, asks: confirm?.action }).toEqual({ ...wanted, asks });
});
