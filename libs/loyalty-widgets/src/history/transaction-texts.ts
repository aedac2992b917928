import {
  type ClientTransaction,
  LP_BASE_CURRENCY,
  type LoyaltyInformation,
  WVCRedemptionType,
  WVCTransactionType as Type,
  earnTransactionTypes,
  systemSourceTooltipKeys,
} from '@members-area/data-access-loyalty-program';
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

/** Recent ones come without their balance. */
export type ShownTransaction = LoyaltyInformation['transactions'][number] & Partial<ClientTransaction>;

type Kind = 'earned' | 'redeemed' | 'expired';

const KINDS: Partial<Record<string, Kind>> = {
  ...Object.fromEntries(earnTransactionTypes.map((type) => [type, 'earned'])),
  [Type.Redeemed]: 'redeemed',
  [Type.Expired]: 'expired',
  [Type.RemovedByAdmin]: 'expired',
};

const BADGES: Record<Kind, TransactionBadge> = {
  earned: { text: 'velto_home_transactionHistory_earned' },
  redeemed: { text: 'velto_home_transactionHistory_type_redeemed', tone: 'brand' },
  expired: { text: 'velto_home_viewAll', tone: 'bad' },
};

const UNKNOWN: TransactionBadge = { text: 'velto_home_transactionHistory_unknown' };

/** The gateway may send types that this application does not know yet. */
export function badgeOf(type: string): TransactionBadge {
  const kind = KINDS[type];
  return kind ? BADGES[kind] : UNKNOWN;
}

/** The text for a system that gives coins for something other than trading. */
export const textOfSource = (system = ''): string | undefined => systemSourceTooltipKeys[system.toLowerCase()];

/** The trade that brought the coins. */
export const ticketOf = ({ type, ticketId }: ShownTransaction): number | undefined =>
  type === Type.EarnedTrading ? ticketId : undefined;

/** What a transaction was for, in one line. */
export function describeTransaction(transaction: ShownTransaction): TransactionText {
  const { type, redemptionType, redeemedAmountInUSD: received, tradingAccountId, symbolName: symbol } = transaction;
  switch (type) {
    case Type.Expired:
      return { key: 'velto_home_transactionHistory_expired' };
    case Type.Redeemed:
      if (redemptionType === WVCRedemptionType.Marketplace)
        return { key: 'velto_home_transactionHistory_redeemedTo_marketplace' };
      if (!redemptionType || received === undefined) return { key: 'velto_home_transactionHistory_type_redeemed' };
      return {
        key: 'velto_home_transactionHistory_redeemedTo_' + redemptionType.toLowerCase(),
        params: { amount: formatMoney(received, LP_BASE_CURRENCY) },
      };
    case Type.AddedByAdmin:
    case Type.WvcAddedByExternalRequest:
      return { key: textOfSource(transaction.sourceSystem) ?? 'velto_home_transactionHistory_addedByAdmin' };
    case Type.RemovedByAdmin:
      return { key: 'velto_home_transactionHistory_removedByAdmin' };
    case Type.EarnedTrading:
      if (!tradingAccountId) return { key: 'velto_home_transactionHistory_wvcFromOld' };
      return symbol
        ? { key: 'velto_home_transactionHistory_tradingFrom', params: { symbol } }
        : { key: 'velto_home_transactionHistory_earned' };
    case Type.EarnedNonTrading:
      return { key: 'velto_home_transactionHistory_unknown' };
    default:
      return { key: transaction.typeDescription ?? '' };
  }
}
