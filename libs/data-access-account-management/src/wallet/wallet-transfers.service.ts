import { Service, inject } from '@angular/core';
import { Commands, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { WalletApiService } from './wallet-api.service';
import type { WalletTransferRequest } from './wallet-records';
import { WalletStore, WalletTransactionsStore } from './wallet.store';

const PURSE = 'wallet transfer';

/** Moves money from the wallet to trading accounts. */
@Service()
export class WalletTransfers {
  private readonly api = inject(WalletApiService);
  private readonly wallet = inject(WalletStore);
  private readonly transactions = inject(WalletTransactionsStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly spend = injectSpend();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(PURSE);
  }

  /** @param seen What the wallet held when the client chose the amount. */
  async transfer(request: WalletTransferRequest, seen: number): Promise<SpendingEnd['end']> {
    const balance = () => this.wallet.summary()?.totalBalance.amount ?? 0;
    const { end } = await this.spend({
      purse: PURSE,
      order: JSON.stringify(request),
      seen,
      read: balance,
      reload: this.wallet.reloadStream(),
      send: (reference) => this.api.submitWithdrawal(request, reference),
      isSpent: () => balance() < seen,
    });
    if (end === 'left') return end;
    this.transactions.reload();
    if (end === 'done') this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return end;
  }
}
