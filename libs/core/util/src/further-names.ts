// Offered to applications that are built elsewhere; no page here needs these.
import type { Signal } from '@angular/core';
import { DestroyRef, type Injector, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import type { AbstractControl } from '@angular/forms';
import { QkDateFactory } from '@qk/libraries';
import { LANGUAGES } from '@wv/core/config';
import { isValid } from 'date-fns';
import {
  type MonoTypeOperatorFunction,
  type Observable,
  type OperatorFunction,
  concatMap,
  defer,
  exhaustMap,
  mergeMap,
  shareReplay,
  switchMap,
  timer,
} from 'rxjs';

/** Lets all who subscribe within `window` ms share one run of the source. */
export function cacheable<T>(window = 1000): MonoTypeOperatorFunction<T> {
  return (source) => {
    let cache: Observable<T> | undefined;
    let madeAt = 0;
    return defer(() => {
      if (!cache || performance.now() - madeAt > window) {
        cache = source.pipe(shareReplay(1));
        madeAt = performance.now();
      }
      setTimeout(() => (cache = undefined), window);
      return cache;
    });
  };
}

/** The same with a cache that can be forgotten early. A run ends when nobody listens any more. */
export function createCacheable<T>(source: Observable<T>, window = 1000): { source: Observable<T>; resetCache: () => void } {
  let cache: Observable<T> | undefined;
  let expiry = 0;
  return {
    source: defer(() => {
      if (!cache || performance.now() > expiry) {
        cache = source.pipe(shareReplay({ bufferSize: 1, windowTime: window, refCount: true }));
        expiry = performance.now() + window;
      }
      return cache;
    }),
    resetCache: () => (cache = undefined),
  };
}

interface MessageOverlay {
  present(): Promise<void>;
}

/** Shows messages over the pages of an application, which provides it. */
export abstract class MessageOverlayService {
  abstract withMessage(message: unknown): Promise<MessageOverlay>;
}

/** What to do with a message that arrives while another is being sent. */
type Behavior = 'merge' | 'concat' | 'exhaust' | 'switch';

type Flatten = <Outcome>(project: (message: unknown) => Promise<Outcome>) => OperatorFunction<unknown, Outcome>;

const behaviors: Record<Behavior, Flatten> = { merge: mergeMap, concat: concatMap, exhaust: exhaustMap, switch: switchMap };

export interface PresentMessageOptions {
  behavior?: Behavior;
  injector?: Injector;
}

/** Shows each value as a message, or hands its overlay to `show`. Without an injector it needs an injection context. */
export function presentMessage<Outcome = void>(
  show: (overlay: MessageOverlay) => Outcome | Promise<Outcome> = (overlay) => overlay.present() as Promise<Outcome>,
  { behavior = 'exhaust', injector }: PresentMessageOptions = {},
): OperatorFunction<unknown, Outcome> {
  const messages = injector ? injector.get(MessageOverlayService) : inject(MessageOverlayService);
  return behaviors[behavior](async (message) => show(await messages.withMessage(message)));
}

/** Outside an injection context an injector is needed. */
export const controlToSignal = <T>(control: AbstractControl<T>, injector?: Injector): Signal<T> =>
  toSignal(control.valueChanges, { initialValue: control.value, injector });

export const isValidIsoLanguage = (code: string): boolean => LANGUAGES.some(({ iso }) => iso === code);

const SPANS = { day: 86_400_000, hour: 3_600_000, minute: 60_000, second: 1000, millisecond: 1 };

/** 3,661,000 ms are "1 hour, 1 minute, 1 second". */
export function formatMsDuration(ms: number): string {
  let rest = Math.floor(Math.abs(ms));
  return Object.entries(SPANS)
    .flatMap(([name, length]) => {
      const count = Math.floor(rest / length);
      rest %= length;
      return count ? `${count} ${name}${count === 1 ? '' : 's'}` : [];
    })
    .join(', ');
}

/** Reads the clock time of a date as a time in the given zone and returns that instant. */
export function convertToUserTimezone(date: Date | string | null | undefined, zone = 'UTC'): Date | undefined {
  const instant = date ? QkDateFactory.buildUtcFromZonedDate(date, zone) : undefined;
  return isValid(instant) ? instant : undefined;
}

/** Calls back one second into every minute until the caller is destroyed. Needs an injection context. */
export function emitAtStartOfMinute(callback: () => void): void {
  const now = QkDateFactory.getDate();
  const nextMinute = 60_000 - now.getSeconds() * 1000 - now.getMilliseconds();
  timer(nextMinute + 1000, 60_000)
    .pipe(takeUntilDestroyed(inject(DestroyRef)))
    .subscribe(callback);
}

export function groupByType<T, Key extends string | number, Value = T>(
  list: readonly T[],
  keyOf: (element: T) => Key,
  valueOf: (element: T) => Value = (element) => element as unknown as Value,
): Record<Key, Value[]> {
  const groups = new Map<Key, Value[]>();
  for (const element of list) {
    const group = groups.get(keyOf(element));
    if (group) group.push(valueOf(element));
    else groups.set(keyOf(element), [valueOf(element)]);
  }
  return Object.fromEntries(groups) as Record<Key, Value[]>;
}

/** A list becomes one part for each element; undefined members are left out. */
export function createFormData(members: Record<string, unknown>): FormData {
  const body = new FormData();
  for (const [name, value] of Object.entries(members)) {
    if (value === undefined) continue;
    for (const part of Array.isArray(value) ? value : [value]) body.append(name, part);
  }
  return body;
}
