import { Service, inject } from '@angular/core';
import { Commands, SentOrders, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { injectWatchClient } from '@wv/tokens/auth';
import { lastValueFrom, map } from 'rxjs';
import { WalletApiService } from './wallet-api.service';
import { WalletTransactionKind, type WalletTransferRequest } from './wallet-records';
import { WalletStore, WalletTransactionsStore } from './wallet.store';

/** The source to name for everything that is paid from the wallet. */
export const WALLET = 'wallet';

const nameOf = (accountId: number, amount: number) => `transfer ${accountId} ${amount}`;

/** Moves money from the wallet to trading accounts. */
@Service()
export class WalletTransfers {
  private readonly api = inject(WalletApiService);
  private readonly wallet = inject(WalletStore);
  private readonly transactions = inject(WalletTransactionsStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly orders = inject(SentOrders);
  private readonly watchClient = injectWatchClient();
  private readonly spend = injectSpend();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(WALLET);
  }

  /** The accounts that earlier transfers have reached, of which the client hasn't heard yet: they left, or the answer got lost. */
  async findEarlier(): Promise<string[]> {
    const isStillHere = this.watchClient();
    if (this.isRunning() || !(await this.orders.from(WALLET)).length) return [];
    const history = lastValueFrom(this.transactions.reloadStream(), { defaultValue: { transactions: [] } });
    const accounts: string[] = [];
    for (const { amount, time, tradingAccount } of (await history.catch(() => ({ transactions: [] }))).transactions) {
      const sent = tradingAccount && (await this.orders.find(WALLET, nameOf(tradingAccount.id, amount.value)));
      if (sent && Date.parse(time) >= sent.time && this.orders.conclude(sent)) accounts.push(tradingAccount.name);
    }
    return isStillHere() ? accounts : [];
  }

  /** @param seen What the wallet held when the client chose the amount. */
  async transfer(request: WalletTransferRequest, seen: number): Promise<SpendingEnd['end']> {
    const { accountId, amount } = request;
    const { end } = await this.spend({
      source: WALLET,
      order: nameOf(accountId, amount),
      isAsShown: this.wallet.reloadStream().pipe(map(({ summary }) => summary.totalBalance.amount === seen)),
      send: (reference) => this.api.submitWithdrawal(request, reference),
      isSpent: ({ time }) => this.transactions.hasMoved(WalletTransactionKind.WITHDRAWAL, accountId, amount, time),
    });
    if (end === 'left') return end;
    this.wallet.reload();
    this.transactions.reload();
    if (end === 'done') this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return end;
  }
}
