import { Service, inject } from '@angular/core';
import { Commands, type Spending, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { of, switchMap, tap } from 'rxjs';
import { MarketplaceApiService } from '../marketplace/marketplace-api.service';
import { priceOf } from '../marketplace/marketplace-records';
import { LoyaltyInformationStore } from '../programme/loyalty-information.store';
import { RedeemWvcApiService, type RedemptionKind, type RedemptionRequest } from './redeem-wvc-api.service';
import { typeOfRefusal } from './redemption-errors';

const PURSE = 'coin redemption';

/** In dollars: what the gateway tells is rounded. */
const TOLERANCE = 0.01;

export type RedemptionEnd = { end: Exclude<SpendingEnd['end'], 'refused'> } | { end: 'refused'; reason?: string };

/** Spends coins, on money or on items of the marketplace. */
@Service()
export class CoinRedemptions {
  private readonly api = inject(RedeemWvcApiService);
  private readonly marketplace = inject(MarketplaceApiService);
  private readonly information = inject(LoyaltyInformationStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly spendOnce = injectSpend();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(PURSE);
  }

  /** @param received In dollars, as the client has seen it; nothing for a reward. */
  redeem(kind: RedemptionKind, request: RedemptionRequest, received?: number): Promise<RedemptionEnd> {
    const { amount } = request;
    return this.spend(amount, {
      order: JSON.stringify([kind, request]),
      isAsShown: () => received === undefined || Math.abs(this.information.worthOf(amount, kind) - received) < TOLERANCE,
      reload: this.information.reloadStream(),
      send: (reference) => this.api.redeemWvc(kind, request, reference),
    });
  }

  /** @param price In coins, as the client has seen it. */
  redeemItem(id: string, price = 0): Promise<RedemptionEnd> {
    let current: number | undefined;
    const readPrice = () =>
      this.marketplace.getMarketplaceItemDetails(id).pipe(tap(({ data }) => (current = priceOf(data) ?? 0)));
    return this.spend(price, {
      order: JSON.stringify(['item', id]),
      isAsShown: () => current === price,
      // Once it has been paid, the price doesn't matter any more.
      reload: this.information.reloadStream().pipe(switchMap((answer) => (current === undefined ? readPrice() : of(answer)))),
      send: (reference) => this.marketplace.redeemMarketplaceItem(id, reference),
    });
  }

  private async spend(
    coins: number,
    spending: Pick<Spending, 'order' | 'isAsShown' | 'reload' | 'send'>,
  ): Promise<RedemptionEnd> {
    // All that the client has ever redeemed: unlike the balance, only a redemption changes it.
    const read = () => this.information.loyaltyStatus().totalRedeemedCoins;
    const seen = read();
    const isSpent = () => coins > 0 && read() >= seen + coins;
    const ended = await this.spendOnce({ purse: PURSE, seen, read, isSpent, ...spending });
    if (ended.end === 'refused') return { end: 'refused', reason: typeOfRefusal(ended.error) };
    if (ended.end === 'done') this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return ended;
  }
}
