import { loadSource, median } from './measure.ts';

const TYPES = ['RAF', 'WITHDRAWAL', 'OTHER'];

/** What a client with a long history waits for after "Save", and before the filters open. */
export default async function wallet() {
  const { buildFilters, transactionHistoryFilter } = await loadSource<{
    buildFilters: (transactions: object[]) => object;
    transactionHistoryFilter: (transactions: object[], chosen: object) => object[];
  }>('libs/account-screens/src/wallet/filter-transactions.ts');
  const transactions = Array.from({ length: 10_000 }, (_, at) => ({
    details: `Entry ${at}`,
    time: '2026-01-02T03:04:05Z',
    amount: { value: at, currency: 'USD' },
    type: TYPES[at % 3],
    kind: 'DEPOSIT',
    tradingAccount: { id: at % 50, name: `Account ${at % 50}`, currency: 'USD', affiliateId: at % 200 },
  }));
  const times = Array.from({ length: 15 }, () => {
    const began = performance.now();
    buildFilters(transactions);
    transactionHistoryFilter(transactions, { TransactionType: 'RAF', TradingAccount: 'Account 3' });
    return performance.now() - began;
  });
  return [{ name: 'ms to filter 10,000 transactions and to list the filters', value: median(times), limit: 50 }];
}
