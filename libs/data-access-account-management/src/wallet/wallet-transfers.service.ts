import { Service, inject } from '@angular/core';
import { type CommandEnd, Commands, carryOut } from '@wv/core/data-access';
import { retryUntilAnswered } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { WalletApiService } from './wallet-api.service';
import type { WalletTransferRequest } from './wallet-records';
import { WalletStore, WalletTransactionsStore } from './wallet.store';

const TRANSFER = 'wallet transfer';

/** Moves money from the wallet to trading accounts: one transfer at a time, and to its end, also when the client leaves the page. */
@Service()
export class WalletTransfers {
  private readonly api = inject(WalletApiService);
  private readonly wallet = inject(WalletStore);
  private readonly transactions = inject(WalletTransactionsStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly auth = injectAuthService();
  private readonly whileSameClient = injectWhileSameClient();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(TRANSFER);
  }

  /**
   * A lost answer is looked up in the wallet: only while its balance is the same nobody can tell. After "left", another client
   * may sit here: what became of the transfer is none of their business.
   */
  async transfer(request: WalletTransferRequest): Promise<CommandEnd['end'] | 'left'> {
    return this.commands.run(TRANSFER, JSON.stringify(request), async () => {
      const client = this.auth.clientId();
      const isStillHere = () => this.auth.clientId() === client;
      const before = this.balance();
      const { end } = await carryOut(
        this.api.submitWithdrawal(request).pipe(this.whileSameClient()),
        async () => isStillHere() && this.readWallet(),
      );
      if (!isStillHere()) return 'left';
      const isDone = end === 'done' || (end === 'unknown' && this.balance() < before);
      this.transactions.reload();
      if (end === 'done') this.wallet.reload();
      if (isDone) this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
      return isDone ? 'done' : end;
    });
  }

  private balance(): number {
    return this.wallet.summary()?.totalBalance.amount ?? 0;
  }

  private readWallet(): Promise<unknown> {
    const wallet = this.wallet.reloadStream().pipe(retryUntilAnswered());
    return lastValueFrom(wallet.pipe(this.whileSameClient()), { defaultValue: undefined });
  }
}
