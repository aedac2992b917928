import { type ClientTransaction, LP_BASE_CURRENCY, WVCTransactionType as Type } from '@members-area/data-access-loyalty-program';
import type { BadgeTone } from '@wv/design-system/badge';
import { formatMoney } from '@wv/domains/shared/ui';

export interface TransactionText {
  key: string;
  params?: Record<string, unknown>;
}

export interface TransactionBadge {
  text: string;
  tone?: BadgeTone;
}

type Kind = 'earned' | 'redeemed' | 'expired';

const KINDS: Partial<Record<string, Kind>> = {
  [Type.EarnedTrading]: 'earned',
  [Type.EarnedNonTrading]: 'earned',
  [Type.AddedByAdmin]: 'earned',
  [Type.WvcAddedByExternalRequest]: 'earned',
  [Type.Redeemed]: 'redeemed',
  [Type.Expired]: 'expired',
  [Type.RemovedByAdmin]: 'expired',
};

const BADGES: Record<Kind, TransactionBadge> = {
  earned: { text: 'velto_home_transactionHistory_earned' },
  redeemed: { text: 'velto_home_transactionHistory_type_redeemed', tone: 'brand' },
  expired: { text: 'velto_home_viewAll', tone: 'bad' },
};

/** Systems that give coins for something other than trading, by their names in lower case. */
const SOURCES: Partial<Record<string, string>> = { 'bonus-provider': 'spin_the_wheel_wvcAdded' };

const UNKNOWN: TransactionBadge = { text: 'velto_home_transactionHistory_unknown' };

/** The gateway may send types that this application does not know yet. */
export function badgeOf(type: string): TransactionBadge {
  const kind = KINDS[type];
  return kind ? BADGES[kind] : UNKNOWN;
}

export const isGain = (type: string): boolean => KINDS[type] === 'earned';

export const sourceOf = ({ sourceSystem = '' }: ClientTransaction): string | undefined => SOURCES[sourceSystem.toLowerCase()];

/** What a transaction was for, in one line. */
export function describeTransaction(transaction: ClientTransaction): TransactionText {
  const { type, redemptionType, redeemedAmountInUSD = 0, tradingAccountId, symbolName: symbol } = transaction;
  switch (type) {
    case Type.Expired:
      return { key: 'velto_home_transactionHistory_expired' };
    case Type.Redeemed:
      if (!redemptionType) return { key: 'velto_home_transactionHistory_type_redeemed' };
      return {
        key: 'velto_home_transactionHistory_redeemedTo_' + redemptionType.toLowerCase(),
        params: { amount: formatMoney(redeemedAmountInUSD, LP_BASE_CURRENCY) },
      };
    case Type.AddedByAdmin:
    case Type.WvcAddedByExternalRequest:
      return { key: sourceOf(transaction) ?? 'velto_home_transactionHistory_addedByAdmin' };
    case Type.RemovedByAdmin:
      return { key: 'velto_home_transactionHistory_removedByAdmin' };
    case Type.EarnedTrading:
      return tradingAccountId
        ? { key: 'velto_home_transactionHistory_tradingFrom', params: { symbol } }
        : { key: 'velto_home_transactionHistory_wvcFromOld' };
    case Type.EarnedNonTrading:
      return { key: 'velto_home_transactionHistory_unknown' };
    default:
      return { key: transaction.typeDescription };
  }
}
