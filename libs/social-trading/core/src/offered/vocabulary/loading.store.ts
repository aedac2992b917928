import { signalStore, type, withState } from '@ngrx/signals';
import { event, on, withReducer } from '@ngrx/signals/events';

type LoadingType = 'generic' | 'container' | 'custom';

export const loadingEvents = {
  initLoading: event('[Loading] Init Loading'),
  addLoading: event('[Loading] Add Loading', type<{ loadingType?: LoadingType }>()),
  removeLoading: event('[Loading] Remove Loading'),
} as const;

/** Whether something covers the page while it loads. */
export const LoadingStore = signalStore(
  { providedIn: 'root' },
  withState({ show: true, loadingType: 'generic' as LoadingType }),
  withReducer(
    on(loadingEvents.addLoading, ({ payload }, { show, loadingType }) => ({
      show: true,
      loadingType: show && loadingType === 'generic' ? 'generic' : (payload.loadingType ?? 'generic'),
    })),
    on(loadingEvents.removeLoading, () => ({ show: false })),
  ),
);
