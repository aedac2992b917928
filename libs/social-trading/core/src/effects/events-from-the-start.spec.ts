import { Service, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Dispatcher, Events, event } from '@ngrx/signals/events';
import { startLater } from './events-from-the-start';

const [asked, other] = [event('[Test] Asked'), event('[Test] Other')];
const received: string[] = [];

@Service()
class Effects {
  constructor() {
    inject(Events)
      .on(asked)
      .subscribe(({ type }) => received.push(type));
  }
}

it('hears once what was asked before it had loaded, and all that comes later', async () => {
  let finish = (_: readonly (new () => object)[]) => undefined as void;
  const loaded = new Promise<readonly (new () => object)[]>((resolve) => (finish = resolve));
  const dispatcher = TestBed.inject(Dispatcher);
  const started = TestBed.runInInjectionContext(() => startLater(() => loaded));
  dispatcher.dispatch(asked());
  dispatcher.dispatch(other());
  finish([Effects]);
  await started;
  await vi.waitFor(() => expect(received).toEqual([asked.type]));
  dispatcher.dispatch(asked());
  expect(received).toEqual([asked.type, asked.type]);
});
