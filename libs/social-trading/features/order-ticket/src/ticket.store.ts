import { signalStore, withState } from '@ngrx/signals';
import { on, withReducer } from '@ngrx/signals/events';
import { tradingFormEvents } from '@wv/social-trading/core/trading';

/** How much of itself the ticket shows. */
export const CollapseStrategy = { short: 'short', full: 'full' } as const;
export type CollapseStrategy = (typeof CollapseStrategy)[keyof typeof CollapseStrategy];

/** What the parts of a ticket share besides the order itself. */
export const TicketStore = signalStore(
  withState({ strategy: CollapseStrategy.short as CollapseStrategy }),
  withReducer(
    on(tradingFormEvents.Collapse, ({ payload: { strategy } }) => ({
      strategy: strategy === CollapseStrategy.full ? CollapseStrategy.full : CollapseStrategy.short,
    })),
  ),
);
