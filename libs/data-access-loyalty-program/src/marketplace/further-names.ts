// Offered to applications that are built elsewhere; our own pages are given the kind and the item as inputs.
import { type Signal, computed, inject } from '@angular/core';
import { patchState, signalStoreFeature, type, withComputed, withMethods } from '@ngrx/signals';
import { rxMethod } from '@ngrx/signals/rxjs-interop';
import { type Phase, withClientState } from '@wv/domains/shared/data-access';
import {
  type SidenavPage,
  SidebarService,
  injectSidenavPage,
  injectSidenavPageHistoryNavComponentsUpdater,
} from '@wv/domains/shared/ui-features/sidebar';
import { EMPTY, catchError, filter, pipe, switchMap, tap } from 'rxjs';
import { MarketplaceApiService } from './marketplace-api.service';
import { type MarketplaceItemDetails, type MarketplaceItemPreview, MarketplaceItemsType } from './marketplace-records';

interface Offer {
  benefits: Signal<MarketplaceItemPreview[]>;
  rewards: Signal<MarketplaceItemPreview[]>;
  phase: Signal<Phase>;
}

interface Choice {
  type: MarketplaceItemsType | null;
  tier: string | null;
  itemId: string;
  itemDetails: MarketplaceItemDetails | null;
}
const none: Choice = { type: null, tier: null, itemId: '', itemDetails: null };

export function withFurtherNames<_>() {
  return signalStoreFeature(
    { props: type<Offer>(), methods: type<{ reload(): void }>() },
    withClientState(none),
    withComputed(({ benefits, phase, rewards, tier, type }) => ({
      isError: computed(() => phase() === 'failed'),
      itemsByType: computed(() => {
        const items = { [MarketplaceItemsType.Benefit]: benefits, [MarketplaceItemsType.Reward]: rewards };
        const kind = type();
        return kind ? items[kind]().filter((item) => !tier() || item.tier === tier()) : [];
      }),
    })),
    withMethods(({ reload, ...store }, api = inject(MarketplaceApiService)) => ({
      loadMarketplaceItems: reload,
      setType: (type: MarketplaceItemsType): void => patchState(store, { type }),
      setTier: (tier: string | null): void => patchState(store, { tier }),
      setItemId: (itemId: string): void => patchState(store, { itemId }),
      loadItemDetails: rxMethod<string>(
        pipe(
          filter(Boolean),
          tap(() => patchState(store, { itemDetails: null })),
          switchMap((id) => api.getMarketplaceItemDetails(id).pipe(catchError(() => EMPTY))), // logged where it arose
          tap(({ data }) => patchState(store, { itemDetails: data })),
        ),
      ),
    })),
    withMethods(({ loadItemDetails, setItemId, setType }, sidebar = inject(SidebarService), panel = injectSidenavPage()) => {
      const choose = (itemId: string) => {
        setItemId(itemId);
        loadItemDetails(itemId);
      };
      return {
        navigateToList(type: MarketplaceItemsType, page: SidenavPage): void {
          setType(type);
          void sidebar.push(page, { type });
        },
        navigateToItem(itemId: string, page: SidenavPage): void {
          choose(itemId);
          void sidebar.push(page, { itemId });
        },
        /** Before the panel opens with the item: the way back leads to the list. */
        setupItemNavigation(itemId: string, list: SidenavPage): void {
          choose(itemId);
          injectSidenavPageHistoryNavComponentsUpdater(panel)(list);
          panel.addHistory.set(true);
        },
      };
    }),
  );
}
