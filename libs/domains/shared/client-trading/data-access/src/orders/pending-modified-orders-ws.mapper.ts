import { Service } from '@angular/core';
import type { ModifiedPendingOrder, PendingOrderModifiedMessage } from '../records/orders';

@Service()
export class PendingModifiedOrdersWsMapper {
  /** What the message leaves out is named without a value: the order no longer has it. */
  fromResponse({ orderId, price, stopLoss, takeProfit, expirationTime }: PendingOrderModifiedMessage): ModifiedPendingOrder {
    return { orderId, price, stopLoss, takeProfit, orderExpiration: expirationTime };
  }
}
