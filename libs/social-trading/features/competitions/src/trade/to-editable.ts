import { computed } from '@angular/core';
import type { OpenPositionItem } from '@wv/domains/shared/client-trading/data-access';
import type { EditablePosition } from '@wv/social-trading/features/order-ticket';

export const toEditable = (held: OpenPositionItem): EditablePosition => ({
  ...held,
  liveProfit: held.profitChange,
  closingPrice: computed(() => Number(held.currentPriceChange()) || undefined),
});
