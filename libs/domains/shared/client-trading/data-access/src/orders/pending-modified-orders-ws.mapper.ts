import { Service } from '@angular/core';
import type { ModifiedPendingOrder, PendingOrderModifiedMessage } from '../records/orders';

@Service()
export class PendingModifiedOrdersWsMapper {
  /** Fields missing from the message are listed without a value: the order no longer has them. */
  fromResponse({ orderId, price, stopLoss, takeProfit, expirationTime }: PendingOrderModifiedMessage): ModifiedPendingOrder {
    return { orderId, price, stopLoss, takeProfit, orderExpiration: expirationTime };
  }
}
