import { InjectionToken, Service, type WritableSignal, inject, signal } from '@angular/core';

/** The layout of the tabbed pages. */
@Service()
export class TabsService {
  readonly tabsOutletExpanded = signal(true);
}

/** How many pages are open within the tabs. */
export const token = new InjectionToken<WritableSignal<number>>('innerTabsCounter', { factory: () => signal(0) });

export const injectInnerTabsCounter = (): WritableSignal<number> => inject(token);
