import { Service, inject } from '@angular/core';
import { Commands, type SpendingEnd, injectSpend } from '@wv/core/data-access';
import { UserStore } from '@wv/domains/shared/user';
import type { Observable } from 'rxjs';
import { MarketplaceApiService } from '../marketplace/marketplace-api.service';
import { LoyaltyInformationStore } from '../programme/loyalty-information.store';
import { RedeemWvcApiService, type RedemptionKind, type RedemptionRequest } from './redeem-wvc-api.service';
import { typeOfRefusal } from './redemption-errors';

const PURSE = 'coin redemption';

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

  redeem(kind: RedemptionKind, request: RedemptionRequest): Promise<RedemptionEnd> {
    const order = JSON.stringify([kind, request]);
    return this.spend(order, request.amount, (reference) => this.api.redeemWvc(kind, request, reference));
  }

  /** @param price In coins, as the client has seen it. */
  redeemItem(id: string, price = 0): Promise<RedemptionEnd> {
    const order = JSON.stringify(['item', id]);
    return this.spend(order, price, (reference) => this.marketplace.redeemMarketplaceItem(id, reference));
  }

  private async spend(order: string, coins: number, send: (reference: string) => Observable<unknown>): Promise<RedemptionEnd> {
    // All that the client has ever redeemed: unlike the balance, only a redemption changes it.
    const read = () => this.information.loyaltyStatus().totalRedeemedCoins;
    const [seen, reload] = [read(), this.information.reloadStream()];
    const isSpent = () => coins > 0 && read() >= seen + coins;
    const ended = await this.spendOnce({ purse: PURSE, order, seen, read, reload, send, isSpent });
    if (ended.end === 'refused') return { end: 'refused', reason: typeOfRefusal(ended.error) };
    if (ended.end === 'done') this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return ended;
  }
}
