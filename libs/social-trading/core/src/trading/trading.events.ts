import { type } from '@ngrx/signals';
import { eventGroup } from '@ngrx/signals/events';

const details = type<Readonly<Record<string, unknown>>>();

/** What the compact order ticket does. */
export const tradingFormEvents = eventGroup({
  source: 'Trading Form',
  events: {
    SymbolChanged: details,
    AccountChanged: details,
    /** `model` is the whole order. */
    UpdateOrder: type<{ model: Readonly<Record<string, unknown>> }>(),
    Collapse: details,
    CreateOrder: details,
    CreateChange: details,
    /** `volume` is what is to be closed, in lots. */
    ClosePositionPartial: type<{ order: { id: number; volume: number } }>(),
    ChangePosition: details,
  },
});
