import { QuotesHub } from './hub';
import type { Port } from './tab';

const hub = new QuotesHub();
const scope = globalThis as unknown as Port & { onconnect?: (event: MessageEvent) => void };

// Where the browser has no shared workers, the same script serves one tab as its own worker.
if ('onconnect' in scope) scope.onconnect = ({ ports: [port] }) => hub.join(port);
else hub.join(scope);
