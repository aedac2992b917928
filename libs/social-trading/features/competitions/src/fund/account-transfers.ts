import { Service, inject } from '@angular/core';
import {
  WALLET,
  WalletStore,
  WalletTransactionKind,
  WalletTransactionsStore,
} from '@members-area/data-access-account-management';
import { Commands, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { SocialCompetitionAccountService } from '@wv/social-trading/core/competitions';
import { map, of, switchMap } from 'rxjs';

/** Moves money from a trading account into the wallet, which pays for entries. */
@Service()
export class AccountTransfers {
  private readonly api = inject(SocialCompetitionAccountService);
  private readonly wallet = inject(WalletStore);
  private readonly transactions = inject(WalletTransactionsStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly spend = injectSpend();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(WALLET);
  }

  /**
   * @param amount In the wallet's currency.
   * @param seen What the wallet held when the client chose the amount.
   * @param isRateAsShown Reads whether the account still pays what they read, where it has another currency.
   */
  async transfer(
    login: number,
    amount: number,
    seen = this.wallet.summary()?.totalBalance.amount,
    isRateAsShown = of(true),
  ): Promise<SpendingEnd> {
    const ended = await this.spend({
      source: WALLET,
      order: `fill ${login} ${amount}`,
      isAsShown: this.wallet.reloadStream().pipe(
        map(({ summary }) => seen === undefined || summary.totalBalance.amount === seen),
        switchMap((isSame) => (isSame ? isRateAsShown : of(false))),
      ),
      send: (reference) => this.api.transferToAccount(login, { amount }, reference),
      isSpent: ({ time }) => this.transactions.hasMoved(WalletTransactionKind.DEPOSIT, login, amount, time),
    });
    if (ended.end === 'left') return ended;
    this.wallet.reload();
    const isDone = ended.end === 'done' || ended.end === 'already';
    if (isDone) this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return ended;
  }
}
