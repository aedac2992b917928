import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { patchState, signalStore, withMethods, withState } from '@ngrx/signals';
import { injectWhileSameClient, provideAuthServiceMock } from '@wv/tokens/auth';
import { type Observable, Subject } from 'rxjs';
import { withResetOnLogout } from './with-reset-on-logout';

const reset = vi.fn();
const FigureStore = signalStore(
  { providedIn: 'root' },
  withState({ figure: 0 }),
  withMethods((store) => ({
    reset() {
      reset();
      patchState(store, { figure: 0 });
    },
  })),
  withResetOnLogout(),
  withMethods((store, whileSameClient = injectWhileSameClient()) => ({
    take: (figures: Observable<number>) => figures.pipe(whileSameClient()).subscribe((figure) => patchState(store, { figure })),
  })),
);

function setUp(client: string | null, navigated = true) {
  reset.mockClear();
  const clientId = signal(client);
  TestBed.configureTestingModule({
    providers: [provideAuthServiceMock({ clientId }), { provide: Router, useValue: { navigated } }],
  });
  const store = TestBed.inject(FigureStore);
  const become = (next: string | null) => {
    clientId.set(next);
    TestBed.tick();
  };
  TestBed.tick();
  return { store, become };
}

it.each([
  { next: null, what: 'log-out' },
  { next: 'bob', what: 'another client in the same turn' },
])('empties the store at $what and drops the answer under way', ({ next }) => {
  const { store, become } = setUp('ann');
  const answer = new Subject<number>();
  store.take(answer);
  answer.next(100);
  expect(store.figure()).toBe(100);
  become(next);
  answer.next(200);
  expect([store.figure(), reset.mock.calls.length]).toEqual([0, 1]);
});

it.each([
  { navigated: true, resets: 1 },
  { navigated: false, resets: 0 },
])('starts empty for a visitor once a page has been shown: $navigated', ({ navigated, resets }) => {
  const { become } = setUp(null, navigated);
  expect(reset).toHaveBeenCalledTimes(resets);
  become('ann');
  expect(reset).toHaveBeenCalledTimes(resets);
});
