import { Service, inject } from '@angular/core';
import {
  AccountFigures,
  OpenPositionsStore,
  type OrderObstacle,
  getPriceByOppositeDirection,
} from '@wv/domains/shared/client-trading/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { type TargetPrice, TargetPrices, type TargetTrade } from './target-prices';

/**
 * Finds a stop loss that must be a slip, such as an amount typed in place of a price: no account can lose more than it holds,
 * since the broker closes its positions first.
 */
@Service()
export class Slips {
  private readonly user = inject(UserStore);
  private readonly figures = inject(AccountFigures);
  private readonly positions = inject(OpenPositionsStore);
  private readonly prices = inject(TargetPrices);

  find(stopLoss: TargetPrice, trade: TargetTrade | undefined, account: number | null): OrderObstacle | undefined {
    if (!stopLoss || !trade) return undefined;
    const { instrument, direction, volume, state } = trade;
    const isActive = account === this.user.tradingAccountId();
    const other = isActive ? undefined : this.user.accounts().find(({ tradingAccountId }) => tradingAccountId === account);
    const equity = isActive ? this.figures.equity() : other?.accountFinancialsDto?.equity;
    const entry = state === 'open' ? getPriceByOppositeDirection(direction, instrument.bidAsk()) : trade.entry;
    if (!entry || equity === undefined) return undefined;
    // Open positions on the other side gain what this one loses. But we don't expect any market to double.
    const isLikely = stopLoss < 2 * entry;
    const hedged = (isActive && isLikely ? this.positions.getOpenPositionsBySymbol(instrument.symbolName) : [])
      .filter((held) => held.direction !== direction)
      .reduce((sum, { quantity }) => sum + quantity, 0);
    const change = this.prices.profitAt(stopLoss, { ...trade, entry, volume: Math.max(0, volume - hedged) }) ?? 0;
    return equity + change < 0 ? { text: 'ticket_stop_too_far' } : undefined;
  }
}
