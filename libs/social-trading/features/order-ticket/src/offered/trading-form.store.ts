import { signalStore } from '@ngrx/signals';
import { on, withReducer } from '@ngrx/signals/events';
import { withClientState } from '@wv/domains/shared/data-access';
import { tradingFormEvents } from '@wv/social-trading/core/trading';

/** The order that a form of others is about. It is empty once the client has left the position that they were changing. */
export const TradingFormStore = signalStore(
  { providedIn: 'root' },
  withClientState({ order: {} as Readonly<Record<string, unknown>> }),
  withReducer(on(tradingFormEvents.UpdateOrder, ({ payload: { model } }) => ({ order: model }))),
);
