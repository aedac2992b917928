import type { WalletTransaction } from '@members-area/data-access-account-management';

export const WalletTransactionFilter = {
  TransactionType: 'TransactionType',
  TradingAccount: 'TradingAccount',
  Affiliate: 'Affiliate',
} as const;
export type WalletTransactionFilter = (typeof WalletTransactionFilter)[keyof typeof WalletTransactionFilter];

/** What the client has chosen in each category. */
export type WalletFilters = Partial<Record<WalletTransactionFilter, string | number | null>>;

/** What a transaction is filtered by. An affiliate of 0 is none. */
const valueOf: Record<WalletTransactionFilter, (transaction: WalletTransaction) => string | number | undefined> = {
  TransactionType: ({ type }) => type,
  TradingAccount: ({ tradingAccount }) => tradingAccount?.name,
  Affiliate: ({ tradingAccount }) => tradingAccount?.affiliateId || undefined,
};
const categories = Object.keys(valueOf) as WalletTransactionFilter[];

export function transactionHistoryFilter(
  transactions: readonly WalletTransaction[],
  filters: WalletFilters,
): readonly WalletTransaction[] {
  const applied = categories.filter((category) => filters[category] != null);
  return transactions.filter((transaction) => applied.every((category) => valueOf[category](transaction) === filters[category]));
}

/** What the transactions can be narrowed to, in the order of its first appearance. */
export function buildFilters(
  transactions: readonly WalletTransaction[],
): Record<WalletTransactionFilter, readonly (string | number)[]> {
  const optionsOf = (category: WalletTransactionFilter) => [
    ...new Set(transactions.map(valueOf[category]).filter((value) => value !== undefined)),
  ];
  return {
    TransactionType: optionsOf('TransactionType'),
    TradingAccount: optionsOf('TradingAccount'),
    Affiliate: optionsOf('Affiliate'),
  };
}
