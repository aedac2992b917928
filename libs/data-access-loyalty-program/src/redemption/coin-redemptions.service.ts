import { Service, inject } from '@angular/core';
import { Commands, type Spending, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { map, switchMap } from 'rxjs';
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
    return this.spend(amount, traces, {
      order: JSON.stringify([kind, amount, tradingAccountId, description]),
      isAsShown: this.information.reloadStream().pipe(map(isWorthAsMuch)),
      send: (reference) => this.api.redeemWvc(kind, request, reference),
    });
  }

  /** @param price In coins, as the client has seen it. */
  redeemItem(id: string, price = 0): Promise<RedemptionEnd> {
    const item = this.marketplace.getMarketplaceItemDetails(id);
    return this.spend(
      price,
      { redemptionType: WVCRedemptionType.Marketplace },
      {
        order: JSON.stringify(['item', id]),
        isAsShown: this.information.reloadStream().pipe(
          switchMap(() => item),
          map(({ data }) => (priceOf(data) ?? 0) === price),
        ),
        send: (reference) => this.marketplace.redeemMarketplaceItem(id, reference),
      },
    );
  }

  /** @param traces What the history says of this redemption, as far as it says so. */
  private async spend(
    coins: number,
    traces: Partial<Transaction>,
    { send, ...spending }: Pick<Spending, 'order' | 'isAsShown' | 'send'>,
  ): Promise<RedemptionEnd> {
    // All that the client has ever redeemed: unlike the balance, only a redemption changes it.
    const redeemed = () => this.information.loyaltyStatus().totalRedeemedCoins;
    const seen = redeemed();
    let isSent = false;
    const isThisOne = (transaction: Transaction, time: number): boolean =>
      transaction.type === WVCTransactionType.Redeemed &&
      Math.abs(transaction.totalWVCs) === coins &&
      Date.parse(transaction.transactionDateTime) >= time &&
      Object.entries(traces).every(([name, trace]) => [undefined, trace].includes(transaction[name as keyof Transaction]));
    const ended = await this.spendOnce({
      ...spending,
      source: COINS,
      isAsShown: spending.isAsShown.pipe(map((isAsShown) => isAsShown && redeemed() === seen)),
      send: (reference, isRepeat) => {
        isSent = true;
        return send(reference, isRepeat);
      },
      isSpent: ({ time }) =>
        this.information.reloadStream().pipe(
          map(() => {
            const isGone = isSent && redeemed() >= seen + coins;
            return coins > 0 && (isGone || this.information.transactions().some((each) => isThisOne(each, time)));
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
