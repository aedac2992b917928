import { QuotesHub } from './hub';

declare const self: SharedWorkerGlobalScope | DedicatedWorkerGlobalScope;

const hub = new QuotesHub();

// Where the browser has no shared workers, the same script serves one tab as its own worker.
if ('onconnect' in self) self.onconnect = ({ ports: [port] }) => hub.join(port);
else hub.join(self);
