import { serveScripts } from './script-worker';

declare const self: DedicatedWorkerGlobalScope;

serveScripts(self);
