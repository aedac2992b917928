// Offered to applications that are built elsewhere; no page here needs these.
import { type Provider, inject } from '@angular/core';
import { SHARED_WORKER_POLYFILL_FACTORY, type SharedWorkerPolyfillFactory } from './shared-worker-polyfill';

export * from './connection-status';
export * from './is-rtl';
export * from './tabs.service';
export * from './utc-to-server-time.pipe';

export const provideSharedWorkerPolyfill = (factory: SharedWorkerPolyfillFactory): Provider => ({
  provide: SHARED_WORKER_POLYFILL_FACTORY,
  useValue: factory,
});

export const injectSharedWorkerPolyfill = (): SharedWorkerPolyfillFactory => inject(SHARED_WORKER_POLYFILL_FACTORY);
