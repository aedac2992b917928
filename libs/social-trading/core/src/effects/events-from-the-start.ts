import { EnvironmentInjector, createEnvironmentInjector, inject } from '@angular/core';
import { type EventInstance, Events } from '@ngrx/signals/events';
import { retryUntilAnswered } from '@wv/core/util';
import { asapScheduler, defer, lastValueFrom, merge, scheduled } from 'rxjs';

type AnyEvent = EventInstance<string, unknown>;

/**
 * Lets a page appear before what answers its events has loaded: that hears them all the same, from the first one on.
 * @param load Returns the effects classes.
 */
export async function startLater(load: () => Promise<readonly (new () => object)[]>): Promise<void> {
  const [events, parent] = [inject(Events), inject(EnvironmentInjector)];
  const early: AnyEvent[] = [];
  const recording = events.on().subscribe((event) => early.push(event as AnyEvent));
  const effects = await lastValueFrom(defer(load).pipe(retryUntilAnswered()));
  recording.unsubscribe();
  const on = (...wanted: Parameters<Events['on']>) => {
    const types = new Set(wanted.map(({ type }) => type));
    // Only once all effects listen, as one may wait for what another says.
    const missed = scheduled(
      early.filter(({ type }) => !types.size || types.has(type)),
      asapScheduler,
    );
    return merge(missed, events.on(...wanted));
  };
  const injector = createEnvironmentInjector([...effects, { provide: Events, useValue: { on } }], parent);
  for (const each of effects) injector.get(each);
}
