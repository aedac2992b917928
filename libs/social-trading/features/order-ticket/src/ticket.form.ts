import { type Signal, computed, inject } from '@angular/core';
import { OrderDraft, PlaceOrder, volumeDecimals } from '@members-area/trading-screens';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { NetworkService } from '@wv/network';
import type { BidAskState } from './fields/bid-ask';
import { TargetKind } from './fields/target-field-base';
import type { VolumeTerms } from './fields/volume.field';
import { describeTargets } from './target.form';
import { CollapseStrategy } from './ticket.store';

/** The ticket's fields for a new order: one row, or all of them. Needs an injection context. */
export function describeTicket(strategy: Signal<CollapseStrategy>): Signal<FormlyFieldConfig[]> {
  const [draft, order, { hasLivePrices }] = [inject(OrderDraft), inject(PlaceOrder), inject(NetworkService)];
  const digits = computed(() => draft.instrument()?.noOfDecimals ?? 0);
  const volume = computed((): VolumeTerms | undefined => {
    const instrument = draft.instrument();
    if (!instrument) return undefined;
    const { minVolume: min, maxVolume: max, volumeStep: step } = instrument;
    return { min, max, step, digits: volumeDecimals(instrument) };
  });
  const state = computed((): BidAskState | undefined => {
    const instrument = draft.instrument();
    return (
      instrument && {
        ...{ price: instrument.bidAsk, format: instrument.noOfDecimals, symbol: instrument.symbolDisplayName },
        ...{ marketIsOpened: draft.market().isOpen, liveDataIsGood: hasLivePrices() },
      }
    );
  });

  const short = computed((): FormlyFieldConfig[] => {
    const terms = volume();
    const limits = { min: terms?.min, max: terms?.max, digitsInfo: terms?.digits, increment: terms?.step };
    return [{ key: 'side', type: 'bid-ask', props: { state, blocked: order.blockedSides, ...limits } }];
  });
  const full: FormlyFieldConfig[] = [
    {
      key: 'side',
      type: 'buy-sell-v2',
      props: { price: () => draft.instrument()?.bidAsk(), digits, blocked: order.blockedSides },
    },
    { key: 'volume', type: 'volume-v2', props: { volume } },
    {
      wrappers: ['toggle-section'],
      props: { label: 'ticket_targets', clearWhenToggle: Object.values(TargetKind) },
      fieldGroup: describeTargets({
        ...{ instrument: draft.instrument, direction: draft.likelySide, price: draft.entry },
        ...{ takeProfit: draft.takeProfit, stopLoss: draft.stopLoss },
      }),
    },
  ];
  return computed(() => (strategy() === CollapseStrategy.full ? full : short()));
}
