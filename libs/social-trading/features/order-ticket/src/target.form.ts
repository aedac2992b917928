import { type Signal, computed } from '@angular/core';
import { type Target, roundPriceFrom } from '@members-area/trading-screens';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { OrderDirection, type SymbolStoreItem, findPriceObstacle } from '@wv/domains/shared/client-trading/data-access';
import { TargetKind, type TargetProps } from './fields/target-field-base';

/** The first proposal of a target, as a part of the price. */
const PROPOSED_DISTANCE = 0.003;

export interface Targeted {
  readonly instrument: Signal<SymbolStoreItem | undefined>;
  readonly direction: Signal<OrderDirection>;
  /** From which a first proposal is reckoned. */
  readonly price: Signal<number>;
  readonly takeProfit: Signal<Target>;
  readonly stopLoss: Signal<Target>;
}

/** The boxes for take profit and stop loss. */
export function describeTargets(targeted: Targeted): FormlyFieldConfig[] {
  const { instrument, direction, price } = targeted;
  const digits = computed(() => instrument()?.noOfDecimals ?? 0);
  const currency = computed(() => instrument()?.profitCurrency ?? '');
  const first = (target: TargetKind): number | null => {
    const isAbove = (target === TargetKind.takeProfit) === (direction() === OrderDirection.Buy);
    return price() ? roundPriceFrom(price(), isAbove ? PROPOSED_DISTANCE : -PROPOSED_DISTANCE, digits()) : null;
  };
  return Object.values(TargetKind).map((target) => {
    const isWrong = computed(() => {
      const [named, traded] = [targeted[target](), instrument()];
      if (typeof named !== 'number' || !traded) return false;
      const order = { symbol: traded.symbolName, direction: direction(), volume: 0, [target]: named };
      return !!findPriceObstacle(order, traded);
    });
    const props: TargetProps = { digits, currency, first, isWrong };
    const type = { takeProfit: 'take-profit-v2', stopLoss: 'stop-loss-v2' }[target];
    return { key: target, type, props, validators: { wrong: { expression: () => !isWrong() } } };
  });
}
