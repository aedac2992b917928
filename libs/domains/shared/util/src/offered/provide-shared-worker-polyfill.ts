import { type Provider, inject } from '@angular/core';
import { SHARED_WORKER_POLYFILL_FACTORY, type SharedWorkerPolyfillFactory } from '../shared-worker-polyfill';

export const provideSharedWorkerPolyfill = (factory: SharedWorkerPolyfillFactory): Provider => ({
  provide: SHARED_WORKER_POLYFILL_FACTORY,
  useValue: factory,
});

export const injectSharedWorkerPolyfill = (): SharedWorkerPolyfillFactory => inject(SHARED_WORKER_POLYFILL_FACTORY);
