import { Component, type OnInit, computed, effect, inject, input, untracked } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { NonNullableFormBuilder, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { ConversionRatesApiService, WalletStore } from '@members-area/data-access-account-management';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { DropdownComponent } from '@wv/design-system/dropdown';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { InputComponent } from '@wv/design-system/text-input';
import { keepLast } from '@wv/domains/shared/data-access';
import { ListStateComponent, MoneyPipe, formatMoney } from '@wv/domains/shared/ui';
import { injectTellEnd } from '@wv/domains/shared/ui-features/notification';
import { UserStore, removeCopyTradingAccounts, withdrawableFrom } from '@wv/domains/shared/user';
import { map, of, startWith } from 'rxjs';
import { AccountTransfers } from './account-transfers';

/** Of the wallet. */
const CURRENCY = 'USD';

const ENDS = {
  done: 'fund_done',
  already: 'fund_done',
  refused: 'fund_refused',
  outdated: 'fund_unread',
  unread: 'fund_unread',
  unknown: 'fund_unknown',
} as const;

interface Account {
  readonly id: number;
  /** With what is free on it. */
  readonly name: string;
  readonly currency: string;
  readonly free: number;
}

/** Fills the wallet from one of the client's real accounts. It closes as "funded". */
@Component({
  selector: 'st-fund-dialog',
  imports: [
    ...[ButtonComponent, DropdownComponent, InputComponent, ModalComponent, ModalHeaderDirective],
    ...[ListStateComponent, MoneyPipe, ReactiveFormsModule, TranslocoPipe],
  ],
  templateUrl: './fund.dialog.html',
  styleUrl: './fund.dialog.css',
})
export class FundDialog implements OnInit {
  /** What the client needs besides what the wallet holds. */
  readonly lacking = input(0);

  protected readonly transfers = inject(AccountTransfers);
  protected readonly fieldSize = inject(BreakpointsService).fieldSize;
  private readonly texts = inject(TranslocoService);
  private readonly tellEnd = injectTellEnd(ENDS);
  private readonly dialogs = inject(DialogService);
  private readonly rates = inject(ConversionRatesApiService);
  private readonly user = inject(UserStore);
  private readonly wallet = inject(WalletStore);

  protected readonly balance = computed(() => this.wallet.summary()?.totalBalance.amount);
  protected readonly accounts = computed((): Account[] =>
    removeCopyTradingAccounts(this.user.realAccounts() ?? [])
      .map((account) => {
        const [{ isReadOnly, name, tradingAccountId: id, currency }, free = 0] = [account, withdrawableFrom(account)];
        return { id, currency: currency.code, free: isReadOnly ? 0 : free, name: `${name}, ${formatMoney(free, currency.code)}` };
      })
      .filter(({ free }) => free > 0),
  );
  protected readonly form = inject(NonNullableFormBuilder).group({
    account: [null as Account | null, Validators.required],
    amount: ['', [Validators.required, Validators.min(0.01)]],
  });
  private readonly entered = toSignal(this.form.valueChanges.pipe(startWith(null)));
  protected readonly amount = computed(() => {
    this.entered();
    return Number(this.form.getRawValue().amount);
  });
  /** With the money that is on it now. */
  private readonly account = computed(() => {
    this.entered();
    const chosen = this.form.getRawValue().account;
    return this.accounts().find(({ id }) => id === chosen?.id) ?? null;
  });
  /** What one of the wallet's dollars costs in the account. */
  private readonly rate = rxResource({
    params: () => this.account()?.currency,
    stream: ({ params: currency }) =>
      currency === CURRENCY
        ? of(1)
        : this.rates.getConversionRates(CURRENCY, currency).pipe(map((found) => found.conversionRate)),
  });
  private readonly cost = computed(() => (this.rate.hasValue() ? this.amount() * this.rate.value() : 0));
  protected readonly isTooMuch = computed(() => this.cost() > Number(this.account()?.free));
  protected readonly hint = computed(() => {
    const account = this.account();
    if (!account || !this.cost()) return '';
    if (this.isTooMuch()) return this.say('fund_too_much', formatMoney(account.free, account.currency));
    return account.currency === CURRENCY ? '' : this.say('fund_leaves', formatMoney(this.cost(), account.currency));
  });

  /** Of all accounts: otherwise only that of the account in use is known. */
  protected readonly figures = keepLast(rxResource({ stream: () => this.user.loadFinancialData() }));

  constructor() {
    this.wallet.reload();
    effect(() => {
      const [account] = this.accounts();
      if (account && this.figures.phase() === 'loaded') untracked(() => this.offer(account));
    });
  }

  ngOnInit(): void {
    this.form.controls.amount.setValue(this.lacking() ? this.lacking().toFixed(2) : '');
  }

  protected async send(): Promise<void> {
    const account = this.account();
    if (this.form.invalid || !account || this.isTooMuch()) return;
    const amount = this.amount();
    const { end } = await this.transfers.transfer(account.id, amount, this.balance());
    const isDone = this.tellEnd(end, { amount: formatMoney(amount, CURRENCY) });
    if (isDone || end === 'unknown') await this.dialogs.close(undefined, isDone ? 'funded' : undefined, 'fund');
  }

  private offer(account: Account): void {
    const { controls } = this.form;
    if (!controls.account.value) controls.account.setValue(account);
  }

  private say(text: string, amount: string): string {
    return this.texts.translate<string>(text, { amount });
  }
}
