import { Service, inject } from '@angular/core';
import { Commands, carryOut, forgetReference, referenceOf } from '@wv/core/data-access';
import { inTurn, retryUntilAnswered } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { type Observable, lastValueFrom } from 'rxjs';
import { MarketplaceApiService } from '../marketplace/marketplace-api.service';
import { LoyaltyInformationStore } from '../programme/loyalty-information.store';
import { RedeemWvcApiService, type RedemptionKind, type RedemptionRequest } from './redeem-wvc-api.service';
import { typeOfRefusal } from './redemption-errors';

const REDEMPTION = 'coin redemption';

/**
 * "outdated": other coins were redeemed since the client last saw their balance, maybe in another tab, so nothing was sent.
 * "unread": the balance could not be read, so nothing was sent. After "unknown" the balance has been read again. "left": the
 * client has logged out meanwhile, and whoever is there now must not hear of it.
 */
export type RedemptionEnd =
  { end: 'done' } | { end: 'left' } | { end: 'unknown' | 'outdated' | 'unread' } | { end: 'refused'; reason?: string };

interface Order {
  content: string;
  /** How many it takes. */
  coins: number;
  send(reference: string): Observable<unknown>;
}

/** Spends coins: one redemption at a time in the whole application and in all tabs, to its end whatever page the client opens. */
@Service()
export class CoinRedemptions {
  private readonly api = inject(RedeemWvcApiService);
  private readonly marketplace = inject(MarketplaceApiService);
  private readonly information = inject(LoyaltyInformationStore);
  private readonly user = inject(UserStore);
  private readonly commands = inject(Commands);
  private readonly clientId = injectAuthService().clientId;
  private readonly whileSameClient = injectWhileSameClient();

  /** Reactive. */
  isRunning(): boolean {
    return this.commands.isRunning(REDEMPTION);
  }

  redeem(kind: RedemptionKind, request: RedemptionRequest): Promise<RedemptionEnd> {
    return this.spend({
      content: JSON.stringify([kind, request]),
      coins: request.amount,
      send: (reference) => this.api.redeemWvc(kind, request, reference),
    });
  }

  /** @param price In coins, as the client has seen it. */
  redeemItem(id: string, price = 0): Promise<RedemptionEnd> {
    return this.spend({
      content: JSON.stringify(['item', id]),
      coins: price,
      send: (reference) => this.marketplace.redeemMarketplaceItem(id, reference),
    });
  }

  private spend(order: Order): Promise<RedemptionEnd> {
    const [client, seen] = [this.clientId(), this.spent()];
    const isStillHere = () => this.clientId() === client;
    return this.commands.run(REDEMPTION, order.content, () =>
      // Another tab finds then that the balance has changed.
      inTurn(REDEMPTION, async () => {
        const ended = await this.carryOut(order, seen, isStillHere);
        return isStillHere() ? ended : { end: 'left' };
      }),
    );
  }

  private async carryOut({ content, coins, send }: Order, seen: number, isStillHere: () => boolean): Promise<RedemptionEnd> {
    const isRead = isStillHere() && (await this.readOnce());
    if (!isRead) return { end: 'unread' };
    if (this.spent() !== seen) return { end: 'outdated' };

    const order = `${REDEMPTION} ${content} ${seen}`;
    const request = send(referenceOf(order)).pipe(this.whileSameClient());
    const ended = await carryOut(request, async () => isStillHere() && this.readAtLast());
    const isDone = ended.end === 'done' || (coins > 0 && this.spent() >= seen + coins);
    if (isDone || ended.end === 'refused') forgetReference(order);
    if (ended.end === 'refused') return { end: 'refused', reason: typeOfRefusal(ended.error) };
    if (ended.end === 'done') this.information.reload();
    if (isDone) this.user.refreshFinancialData().subscribe({ error: () => undefined }); // logged where it arose
    return { end: isDone ? 'done' : 'unknown' };
  }

  /** All that the client has ever redeemed: unlike the balance, only a redemption changes it. */
  private spent(): number {
    return this.information.loyaltyStatus().totalRedeemedCoins;
  }

  private async readOnce(): Promise<boolean> {
    const answer = lastValueFrom(this.information.reloadStream().pipe(this.whileSameClient()), { defaultValue: null });
    return answer.then(Boolean, () => false);
  }

  private readAtLast(): Promise<unknown> {
    const answer = this.information.reloadStream().pipe(retryUntilAnswered(), this.whileSameClient());
    return lastValueFrom(answer, { defaultValue: undefined });
  }
}
