import { Service, inject } from '@angular/core';
import { type CommandEnd, Commands, injectCarryOut, isNotFound } from '@wv/core/data-access';
import { injectWatchClient } from '@wv/tokens/auth';
import { injectUserStore } from '@wv/tokens/user';
import { type Observable, concatMap, map } from 'rxjs';
import { OrdersLoader } from '../loading/orders-loader';
import { formatVolume } from '../math/quantities';
import { tellRefusal } from '../notices/refusal-texts';
import { type Notice, TradingNotices } from '../notices/trading-notices';
import { MarketOrdersApiService } from './market-orders-api.service';
import { OpenPositionsStore } from './open-positions.store';
import type { MarketOrder, PendingOrderChanges, PendingOrderRequest, PositionChanges } from './order-requests';
import { PendingOrdersApiService } from './pending-orders-api.service';
import { PendingOrdersStore } from './pending-orders.store';

interface TradeCommand<Answer> {
  account: number;
  /** As `isBusy` of the stores asks for it. */
  activity: string;
  /** A position or an order obeys one command after the other. */
  target?: string;
  /** The command's details: the same ones twice in a row are a double press. */
  content?: unknown;
  request: Observable<Answer>;
  /** Tells the client that it is done, where the caller doesn't. */
  done?: (answer: Answer) => Notice | undefined;
  reload?: Reload;
}

/**
 * Reads positions that aren't those of the active account, as copied ones: after a change, and after a lost answer, where the
 * command ends once that has succeeded.
 */
export type Reload = () => Promise<unknown>;

interface Traded {
  symbol: string;
  quantity: number;
}
const noticeOf = (text: string, trade: Traded | undefined) => (): Notice | undefined =>
  trade && { kind: 'success', text, params: { symbol: trade.symbol, volume: formatVolume(trade.quantity) } };

/**
 * All that a client does to orders and positions. Each command names the account that its form was opened for, reaches the
 * gateway once however often the button is pressed, and tells the client how it ended.
 */
@Service()
export class TradingDesk {
  private readonly commands = inject(Commands);
  private readonly loader = inject(OrdersLoader);
  private readonly positions = inject(OpenPositionsStore);
  private readonly orders = inject(PendingOrdersStore);
  private readonly marketApi = inject(MarketOrdersApiService);
  private readonly pendingApi = inject(PendingOrdersApiService);
  private readonly notices = inject(TradingNotices);
  private readonly carryOut = injectCarryOut();
  private readonly watchClient = injectWatchClient();
  private readonly activeAccount = injectUserStore().tradingAccountId;

  /** Resolves to the number of the new position. */
  placeMarketOrder(account: number, order: MarketOrder): Promise<CommandEnd<number>> {
    return this.run({
      account,
      activity: 'placing order',
      content: order,
      request: this.marketApi.placeMarketOrder(order, account).pipe(map(({ data }) => data.orderId)),
    });
  }

  /** Resolves to the number of the new order. */
  placePendingOrder(account: number, order: PendingOrderRequest): Promise<CommandEnd<number>> {
    return this.run({
      account,
      activity: 'placing pending order',
      // A press a moment later counts the days of its validity from then on, and is the same order all the same.
      content: { ...order, orderExpiration: undefined },
      request: this.pendingApi.placePendingOrder(order, account).pipe(map(({ data }) => data.orderId)),
    });
  }

  /** @param position For one that isn't of the active account, by which the client is told what has changed. */
  changeTargets(
    account: number,
    changes: PositionChanges,
    position: Traded | undefined = this.positions.openPositionsEntityMap()[changes.id],
    reload?: Reload,
  ): Promise<CommandEnd> {
    return this.run({
      account,
      reload,
      activity: `changing position ${changes.id}`,
      target: `position ${changes.id}`,
      content: changes,
      request: this.marketApi.updateMarketOrder(changes, account),
      done: noticeOf('trading_targets_changed', position),
    });
  }

  /** @param volume In lots; less than the position has closes a part of it. */
  closePosition(account: number, id: number, volume: number, reload?: Reload): Promise<CommandEnd> {
    return this.run({
      account,
      reload,
      activity: `closing position ${id}`,
      target: `position ${id}`,
      content: { volume },
      request: this.marketApi.closePosition(id, volume, account),
    });
  }

  closePositionBy(account: number, id: number, otherId: number): Promise<CommandEnd> {
    return this.run({
      account,
      activity: `closing position ${id}`,
      target: `position ${id}`,
      content: { otherId },
      request: this.marketApi.closePositionBy(id, otherId, account),
    });
  }

  /** @param successKey The text that tells the client that all of them are closed. */
  closePositions(account: number, ids: readonly number[], successKey: string): Promise<CommandEnd> {
    const findOpen = async (failed: readonly number[]) => {
      if (!failed.length) return [];
      // One that the gateway could not close may have met its stop loss a moment before.
      await this.loader.reload();
      return this.activeAccount() === account ? ids.filter((id) => this.positions.openPositionsEntityMap()[id]) : failed;
    };
    return this.run({
      account,
      activity: 'closing several',
      content: ids,
      request: this.marketApi.closePositions(ids, account).pipe(concatMap(({ data }) => findOpen(data.failedPositions))),
      done: (open) =>
        open.length ? { kind: 'error', text: 'notif_center_push_looksLikeSome' } : { kind: 'success', text: successKey },
    });
  }

  changePendingOrder(account: number, id: number, changes: PendingOrderChanges): Promise<CommandEnd> {
    return this.run({
      account,
      activity: `changing order ${id}`,
      target: `order ${id}`,
      content: changes,
      request: this.pendingApi.updatePendingMarketOrder(id, changes, account),
      done: noticeOf('trading_order_changed', this.orders.getPendingOrderById(id)),
    });
  }

  cancelPendingOrder(account: number, id: number): Promise<CommandEnd> {
    return this.run({
      account,
      activity: `cancelling order ${id}`,
      target: `order ${id}`,
      request: this.pendingApi.cancelPendingOrder(id, account),
      done: noticeOf('trading_order_cancelled', this.orders.getPendingOrderById(id)),
    });
  }

  /** Reactive: a position or an order of the account is being changed. */
  isChanging(account: number): boolean {
    return this.commands.isAnyRunning(`${account} changing`);
  }

  private run<Answer>(command: TradeCommand<Answer>): Promise<CommandEnd<Answer>> {
    const { account, activity, target, content = 'once', request, done, reload } = command;
    const isStillHere = this.watchClient();
    const carryOut = async () => {
      const ended = await this.carryOut(request, reload ?? (() => this.loader.reload()), isStillHere);
      if (ended.end === 'left') return ended;
      if (ended.end === 'done') {
        if (reload) void reload();
        else this.loader.catchUp();
        const notice = done?.(ended.answer);
        if (notice) this.notices.tell(notice);
      } else if (ended.end === 'refused') this.explain(ended.error, reload);
      else {
        const isInView = !!reload || this.activeAccount() === account;
        const text = isInView ? 'trading_answer_lost' : 'trading_answer_lost_elsewhere';
        this.notices.tell({ kind: 'warning', text, params: { account }, isLasting: true });
      }
      return ended;
    };
    const details = JSON.stringify(content);
    return this.commands.run(`${account} ${activity}`, details, () =>
      target ? this.commands.run(target, `${activity} ${details}`, carryOut) : carryOut(),
    );
  }

  private explain(refusal: unknown, reload?: Reload): void {
    if (!isNotFound(refusal)) return tellRefusal(this.notices, refusal);
    // If the gateway doesn't know it, it no longer exists: we missed its end.
    this.notices.tell({ kind: 'warning', text: 'trading_gone' });
    if (reload) void reload();
    else this.loader.refresh();
  }
}
