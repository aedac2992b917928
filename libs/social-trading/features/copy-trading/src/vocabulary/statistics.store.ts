import { signalStore, type } from '@ngrx/signals';
import { event, eventGroup, on, withReducer } from '@ngrx/signals/events';
import { withClientState } from '@wv/domains/shared/data-access';
import type { Investor } from '../manager/own-strategy';
import type { StrategyStatistics } from '../strategies/details-records';

interface Wanted {
  id: string;
}

export const strategyStatisticsEvents = {
  init: event('[Statistics/API] Init Strategy Statistics', type<Wanted & { period: string }>()),
  loaded: event('[Statistics/API] Load Strategy Statistics Success', type<Wanted & { statistics: StrategyStatistics }>()),
  failed: event('[Statistics/API] Load Strategy Statistics Failure', type<Wanted & { error: unknown }>()),
} as const;

export const strategyInvestorsEvents = eventGroup({
  source: 'statistics',
  events: {
    'Get Strategy investors': type<Wanted>(),
    'Set Investors Type': type<{ status: Investor['status'] }>(),
    'Get Strategy investors Success': type<Wanted & { investors: readonly Investor[] }>(),
    'Get Strategy investors Failure': type<Wanted & { error: unknown }>(),
  },
});
const {
  'Get Strategy investors': getInvestors,
  'Set Investors Type': setType,
  'Get Strategy investors Success': gotInvestors,
  'Get Strategy investors Failure': missedInvestors,
} = strategyInvestorsEvents;

const initial = {
  /** The strategy that all of this is about. */
  id: null as string | null,
  statistics: null as StrategyStatistics | null,
  investors: null as readonly Investor[] | null,
  /** Which investors are listed. */
  status: 'COPYING' as Investor['status'],
  error: null as unknown,
};

/** The store may have come after the question. */
const isAbout = (id: string, state: typeof initial) => id === (state.id ?? id);

/** How the strategy that was asked for last has done, and who copies it. */
export const StatisticsStore = signalStore(
  { providedIn: 'root' },
  withClientState(initial),
  withReducer(
    // Nothing of one strategy is ever shown with another.
    on(strategyStatisticsEvents.init, getInvestors, ({ payload: { id } }, state) => ({
      ...(id !== state.id && { statistics: null, investors: null }),
      id,
      error: null,
    })),
    on(setType, ({ payload: { status } }) => ({ status, investors: null })),
    on(strategyStatisticsEvents.loaded, ({ payload: { id, statistics } }, state) =>
      isAbout(id, state) ? { id, statistics } : {},
    ),
    on(gotInvestors, ({ payload: { id, investors } }, state) => (isAbout(id, state) ? { id, investors } : {})),
    on(strategyStatisticsEvents.failed, missedInvestors, ({ payload: { id, error } }, state) =>
      isAbout(id, state) ? { id, error } : {},
    ),
  ),
);
