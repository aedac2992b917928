import { MessageChannel } from 'node:worker_threads';

/** What browsers have and the unit tests' page in Node lacks. */
Object.assign(globalThis, { MessageChannel });
