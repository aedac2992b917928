import { Service, inject } from '@angular/core';
import { Commands, type Spending, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { type Observable, forkJoin, map, of, shareReplay, switchMap } from 'rxjs';
import { MarketplaceApiService } from '../marketplace/marketplace-api.service';
import { priceOf } from '../marketplace/marketplace-records';
import { LoyaltyStore } from '../programme/loyalty.store';
import { type LoyaltyInformation, WVCRedemptionType, WVCTransactionType } from '../programme/loyalty-records';
import { RedeemWvcApiService, type RedemptionKind, type RedemptionRequest } from './redeem-wvc-api.service';
import { typeOfRefusal } from './redemption-errors';

const COINS = 'coin redemption';

/** In dollars: what the gateway tells is rounded. */
const TOLERANCE = 0.01;

type Transaction = LoyaltyInformation['transactions'][number];

const TYPES = {
  cash: WVCRedemptionType.Cash,
  credit: WVCRedemptionType.Credit,
  marketplace: WVCRedemptionType.Marketplace,
} as const satisfies Record<RedemptionKind, string>;

export type RedemptionEnd = { end: Exclude<SpendingEnd['end'], 'refused'> } | { end: 'refused'; reason?: string };

/** Spends coins, on money or on items of the marketplace. */
@Service()
export class CoinRedemptions {
  private readonly api = inject(RedeemWvcApiService);
  private readonly marketplace = inject(MarketplaceApiService);
  private readonly information = inject(LoyaltyStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly spendOnce = injectSpend();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(COINS);
  }

  /** @param received In dollars, as the client has seen it; nothing for a reward. */
  async redeem(kind: RedemptionKind, request: RedemptionRequest, received?: number): Promise<RedemptionEnd> {
    const { amount, tradingAccountId, description } = request;
    if (!tradingAccountId && !description) return { end: 'refused' }; // the coins would be gone for nothing
    const isWorthAsMuch = () => received === undefined || Math.abs(this.information.worthOf(amount, kind) - received) < TOLERANCE;
    const traces = { redemptionType: TYPES[kind], tradingAccountId, redemptionDescription: description };
    return this.spend(amount, of(traces), {
      order: JSON.stringify([kind, amount, tradingAccountId, description]),
      isAsShown: this.information.reloadStream().pipe(map(isWorthAsMuch)),
      send: (reference) => this.api.redeemWvc(kind, request, reference),
    });
  }

  /** @param price In coins, as the client has seen it; nothing for what is free. */
  redeemItem(id: string, price?: number): Promise<RedemptionEnd> {
    const item = this.marketplace.getMarketplaceItemDetails(id).pipe(
      map(({ data }) => data),
      shareReplay(1), // once for this press
    );
    const traces = item.pipe(
      map(({ title }) => ({ redemptionType: WVCRedemptionType.Marketplace, redemptionDescription: title })),
    );
    return this.spend(price, traces, {
      order: JSON.stringify(['item', id]),
      isAsShown: this.information.reloadStream().pipe(
        switchMap(() => item),
        map((now) => priceOf(now) === price),
      ),
      send: (reference) => this.marketplace.redeemMarketplaceItem(id, reference),
    });
  }

  /** @param traces$ What the history should say of this redemption. An entry may lack any of it but the description. */
  private async spend(
    coins: number | undefined,
    traces$: Observable<Partial<Transaction>>,
    { send, ...spending }: Pick<Spending, 'order' | 'isAsShown' | 'send'>,
  ): Promise<RedemptionEnd> {
    // All that the client has ever redeemed: unlike the balance, only a redemption changes it.
    const redeemed = () => this.information.loyaltyStatus().totalRedeemedCoins;
    // Without the client's record, they have seen nothing that could have changed.
    let seen = this.information.isLoaded() ? redeemed() : undefined;
    let isSent = false;
    const isThisOne = (transaction: Transaction, traces: Partial<Transaction>, time: number): boolean =>
      transaction.type === WVCTransactionType.Redeemed &&
      Math.abs(transaction.totalWVCs) === coins &&
      Date.parse(transaction.transactionDateTime) >= time &&
      (!traces.redemptionDescription || traces.redemptionDescription === transaction.redemptionDescription) &&
      Object.entries(traces).every(([name, trace]) => [undefined, trace].includes(transaction[name as keyof Transaction]));
    const ended = await this.spendOnce({
      ...spending,
      source: COINS,
      isAsShown: spending.isAsShown.pipe(map((isAsShown) => isAsShown && redeemed() === (seen ??= redeemed()))),
      send: (reference, isRepeat) => {
        isSent = true;
        return send(reference, isRepeat);
      },
      isSpent: ({ time }) =>
        forkJoin([traces$, this.information.reloadStream()]).pipe(
          map(([traces]) => {
            const isGone = isSent && seen !== undefined && !!coins && redeemed() >= seen + coins;
            return !!coins && (isGone || this.information.transactions().some((each) => isThisOne(each, traces, time)));
          }),
        ),
    });
    if (ended.end === 'refused') return { end: 'refused', reason: typeOfRefusal(ended.error) };
    if (ended.end === 'done') {
      this.information.reload();
      this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    }
    return ended;
  }
}
