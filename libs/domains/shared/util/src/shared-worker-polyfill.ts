import { InjectionToken } from '@angular/core';

/** Makes a substitute for the shared worker where the browser has none. */
export type SharedWorkerPolyfillFactory = (script: string | URL, options?: string | WorkerOptions) => Pick<SharedWorker, 'port'>;

export const SHARED_WORKER_POLYFILL_FACTORY = new InjectionToken<SharedWorkerPolyfillFactory>('SHARED_WORKER_POLYFILL_FACTORY');
