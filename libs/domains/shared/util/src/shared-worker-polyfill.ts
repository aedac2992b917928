import { InjectionToken, type Provider, inject } from '@angular/core';

/** Makes a substitute for the shared worker where the browser has none. */
export type SharedWorkerPolyfillFactory = (script: string | URL, options?: string | WorkerOptions) => Pick<SharedWorker, 'port'>;

export const SHARED_WORKER_POLYFILL_FACTORY = new InjectionToken<SharedWorkerPolyfillFactory>('SHARED_WORKER_POLYFILL_FACTORY');

export const provideSharedWorkerPolyfill = (factory: SharedWorkerPolyfillFactory): Provider => ({
  provide: SHARED_WORKER_POLYFILL_FACTORY,
  useValue: factory,
});

export const injectSharedWorkerPolyfill = (): SharedWorkerPolyfillFactory => inject(SHARED_WORKER_POLYFILL_FACTORY);
