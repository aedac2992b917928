import { Service, inject } from '@angular/core';
import { type EventCreator, Events } from '@ngrx/signals/events';
import { startEffects } from '@wv/social-trading/core/gateway';
import { type Subscription, SubscriptionsStore, subscriptionEvents as events } from '@wv/social-trading/core/subscriptions';
import { EMPTY, firstValueFrom, from, ignoreElements, mergeMap } from 'rxjs';
import { StrategiesApi } from '../strategies/strategies-api.service';
import { Copies } from './copies';

/** Lets a copy be changed by an event too, in the same way and as safely as by a press. */
@Service()
export class CopyRequests {
  constructor() {
    const [all, copies, strategies, store] = [inject(Events), inject(Copies), inject(StrategiesApi), inject(SubscriptionsStore)];
    const obey = <Payload extends { id: string }>(
      asked: EventCreator<string, Payload>,
      change: (copy: Subscription, payload: Payload) => Promise<unknown>,
    ) =>
      all.on(asked).pipe(
        mergeMap(({ payload }) => {
          const copy = store.subscriptions()?.find(({ id }) => id === payload.id);
          return copy ? from(change(copy, payload)) : EMPTY;
        }),
        ignoreElements(),
      );
    startEffects(
      obey(events.investMore, async (copy, { amount }) =>
        copies.invest(copy, amount, await firstValueFrom(strategies.one(copy.strategy.id))),
      ),
      obey(events.increaseAllocation, (copy, { multiplier }) => copies.changeMultiplier(copy, multiplier)),
      obey(events.updateRisks, (copy, risks) => copies.changeRisks(copy, risks)),
      obey(events.pause, (copy) => copies.pause(copy)),
      obey(events.resume, (copy) => copies.resume(copy)),
      obey(events.exit, (copy) => copies.stop(copy)),
    );
  }
}
