import { type Signal, computed, linkedSignal } from '@angular/core';
import { type RxResourceOptions, rxResource } from '@angular/core/rxjs-interop';
import { isNotFound } from '@wv/core/data-access';
import { type Phase, phaseOf } from './phase';

/** What `keepLast` returns. */
export interface Kept<Value> {
  readonly value: Signal<Value | undefined>;
  /** "loaded" without a value: there is no such thing, or not any more. */
  readonly phase: Signal<Phase>;
  readonly isRefreshing: Signal<boolean>;
  readonly refreshFailed: Signal<boolean>;
  reload(): void;
}

/**
 * A resource of a page in the words of `withLoad`: what has come stays while it is read again, and when that fails. Only a new
 * question, as its `params` ask it, empties it.
 */
export function keepLast<Value, Question>(options: RxResourceOptions<Value, Question>): Kept<Value> {
  const resource = rxResource(options);
  const isGone = computed(() => isNotFound(resource.error()));
  const isNew = computed(() => resource.status() === 'loading' || resource.status() === 'idle');
  const value = linkedSignal<{ isOver: boolean; answer: Value | undefined }, Value | undefined>({
    source: () => ({ isOver: isNew() || isGone(), answer: resource.hasValue() ? resource.value() : undefined }),
    computation: ({ isOver, answer }, last) => (isOver ? undefined : answer === undefined ? last?.value : answer),
  });
  const isLoaded = computed(() => value() !== undefined || isGone());
  const hasFailed = computed(() => !!resource.error() && !isGone());
  return {
    value: value.asReadonly(),
    phase: computed(() => phaseOf({ isLoaded: isLoaded(), isLoading: resource.isLoading(), hasFailed: hasFailed() })),
    isRefreshing: computed(() => isLoaded() && resource.isLoading()),
    refreshFailed: computed(() => isLoaded() && hasFailed()),
    reload: () => void resource.reload(),
  };
}
