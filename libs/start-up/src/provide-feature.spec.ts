import { EnvironmentInjector, createEnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { QkLoggerService } from '@qk/libraries';
import { APP_NAME } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { provideFeature } from './provide-feature';

it('log entries carry the name of the application that they come from', () => {
  TestBed.configureTestingModule({ providers: [{ provide: APP_NAME, useValue: 'host' }] });
  const log = vi.fn();
  TestBed.inject(QkLoggerService).addTransport({ log, setCustomAttribute: vi.fn() });
  const feature = createEnvironmentInjector(
    provideFeature('research', { revision: 'r7', version: '1.0.0' }),
    TestBed.inject(EnvironmentInjector),
  );
  feature.get(Logger).error('lost');
  TestBed.inject(Logger).error('lost');
  expect(log.mock.calls.map(([, , { project, revision }]) => [project, revision])).toEqual([
    ['research', 'r7'],
    ['host', null],
  ]);
});
