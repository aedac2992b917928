import { TestBed } from '@angular/core/testing';
import * as z from 'zod/mini';
import { BroadcastChannelService } from './broadcast-channel.service';
import { Logger } from './logging/logger';
import { validatePayload } from './validate-payload';

/** The other tabs of the browser. */
class Tabs {
  static readonly posted: unknown[] = [];
  static current?: Tabs;
  onmessage?: (message: { data: unknown }) => void;

  constructor(readonly name: string) {
    Tabs.current = this;
  }
  postMessage(message: unknown) {
    Tabs.posted.push(message);
  }
}

function setUp() {
  vi.stubGlobal('BroadcastChannel', Tabs);
  const warn = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: Logger, useValue: { warn } }] });
  const service = TestBed.inject(BroadcastChannelService);
  return { warn, service, receive: (data: unknown) => Tabs.current?.onmessage?.({ data }) };
}

afterEach(() => {
  vi.unstubAllGlobals();
  Tabs.current = undefined;
  Tabs.posted.length = 0;
});

it('hands on the payloads of the event that is asked for, and refuses every other shape', () => {
  const { service, warn, receive } = setUp();
  service.init();
  const payloads: unknown[] = [];
  service.observeMessage('logout').subscribe((payload) => payloads.push(payload));
  receive({ event: 'logout' });
  receive({ event: 'other', payload: 1 });
  receive({ event: 'logout', payload: null });
  expect(payloads).toEqual([undefined, null]);

  for (const message of [{ event: 'logout', extra: 1 }, { event: 7 }, 'logout', null]) receive(message);
  expect(payloads).toHaveLength(2);
  expect(warn).toHaveBeenCalledTimes(4);
  expect(warn).toHaveBeenCalledWith('[CORE][BroadcastChannel] Invalid message received', { event: 7, issues: expect.any(Array) });
});

it('drops payloads that do not fit what the listener declares, and goes on', () => {
  const { service, warn, receive } = setUp();
  service.init();
  const ids: unknown[] = [];
  const accountId = TestBed.runInInjectionContext(() => validatePayload(z.nullable(z.number())));
  service
    .observeMessage('account')
    .pipe(accountId)
    .subscribe((id) => ids.push(id));
  for (const payload of [7, 'seven', null]) receive({ event: 'account', payload });
  expect(ids).toEqual([7, null]);
  expect(warn).toHaveBeenCalledOnce();
});

it('is silent before it is opened, and in the phone shell for good', () => {
  const { service } = setUp();
  service.postMessage({ event: 'logout' });
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios' });
  service.init();
  service.postMessage({ event: 'logout' });
  expect([Tabs.current, Tabs.posted]).toEqual([undefined, []]);
});
