import type { Signal } from '@angular/core';
import type { OpenPosition } from '@wv/domains/shared/client-trading/data-access';

type SharedFields =
  'tradeId' | 'symbol' | 'direction' | 'quantity' | 'openPrice' | 'openDate' | 'takeProfit' | 'stopLoss' | 'swap';

/** A position of any account of the client, also of one that isn't in use. */
export interface EditablePosition extends Pick<OpenPosition, SharedFields | 'profit'> {
  /** Of its account. */
  readonly currency: string;
  /** In this currency. */
  readonly liveProfit: Signal<number>;
  /** The price at which it would close now. */
  readonly closingPrice: Signal<number | undefined>;
}
