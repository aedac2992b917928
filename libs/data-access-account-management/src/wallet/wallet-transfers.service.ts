import { Service, inject } from '@angular/core';
import { type CommandEnd, Commands, carryOut, forgetReference, referenceOf } from '@wv/core/data-access';
import { inTurn, retryUntilAnswered } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { lastValueFrom } from 'rxjs';
import { WalletApiService } from './wallet-api.service';
import type { WalletTransferRequest } from './wallet-records';
import { WalletStore, WalletTransactionsStore } from './wallet.store';

const TRANSFER = 'wallet transfer';

/**
 * "outdated": the wallet holds another sum than the client saw, maybe after a transfer in another tab, so nothing was sent.
 * "unread": the wallet could not be read, so nothing was sent. After "unknown" it has been read again. "left": another client
 * may sit here, and what became of the transfer is none of their business.
 */
export type WalletTransferEnd = CommandEnd['end'] | 'outdated' | 'unread' | 'left';

/**
 * Moves money from the wallet to trading accounts: one transfer at a time in all tabs, and to its end, also when the client
 * leaves the page.
 */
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

  /** @param seen What the wallet held when the client chose the amount. */
  async transfer(request: WalletTransferRequest, seen: number): Promise<WalletTransferEnd> {
    const client = this.auth.clientId();
    const isStillHere = () => this.auth.clientId() === client;
    return this.commands.run(TRANSFER, JSON.stringify(request), () =>
      inTurn(TRANSFER, async () => {
        const end = await this.carryOut(request, seen, isStillHere);
        return isStillHere() ? end : 'left';
      }),
    );
  }

  private async carryOut(request: WalletTransferRequest, seen: number, isStillHere: () => boolean): Promise<WalletTransferEnd> {
    const isRead = isStillHere() && (await this.readOnce());
    if (!isRead) return 'unread';
    if (this.balance() !== seen) return 'outdated';

    const order = `${TRANSFER} ${JSON.stringify(request)} ${seen}`;
    const { end } = await carryOut(
      this.api.submitWithdrawal(request, referenceOf(order)).pipe(this.whileSameClient()),
      async () => isStillHere() && this.readAtLast(),
    );
    if (!isStillHere()) return 'left';
    // Only while the balance is the same nobody can tell.
    const isDone = end === 'done' || (end === 'unknown' && this.balance() < seen);
    if (isDone || end === 'refused') forgetReference(order);
    this.transactions.reload();
    if (end === 'done') this.wallet.reload();
    if (isDone) this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return isDone ? 'done' : end;
  }

  private balance(): number {
    return this.wallet.summary()?.totalBalance.amount ?? 0;
  }

  private async readOnce(): Promise<boolean> {
    const wallet = lastValueFrom(this.wallet.reloadStream().pipe(this.whileSameClient()), { defaultValue: null });
    return wallet.then(Boolean, () => false);
  }

  private readAtLast(): Promise<unknown> {
    const wallet = this.wallet.reloadStream().pipe(retryUntilAnswered(), this.whileSameClient());
    return lastValueFrom(wallet, { defaultValue: undefined });
  }
}
