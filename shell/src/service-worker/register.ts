import { environment } from '@wv/core/config';
import { isPhoneShell } from '@wv/core/util';

/** In ms: nothing of it is needed for the first page. */
const TIME_TO_START = 5000;

/** Browsers that know no such scripts, or forbid them, lack the page without a network and nothing else. */
export function registerServiceWorker(): void {
  if (!environment.enableServiceWorker || isPhoneShell() || !('serviceWorker' in navigator)) return;
  setTimeout(() => navigator.serviceWorker.register('/service-worker.js').catch(() => undefined), TIME_TO_START);
}
