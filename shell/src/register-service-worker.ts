import { hasStoredSession } from '@members-area/auth';
import { SERVICE_WORKER, environment } from '@wv/core/config';
import { isPhoneShell } from '@wv/core/util';

/** In ms: nothing of it is needed for the first page. */
const TIME_TO_START = 5000;

/**
 * Browsers that know no such scripts, or forbid them, lack the page without a network and nothing else. `open` gets the page
 * of a push message that was clicked.
 */
export function registerServiceWorker(open: (page: string) => void): void {
  if (!environment.enableServiceWorker || isPhoneShell() || !('serviceWorker' in navigator)) return;
  setTimeout(() => {
    navigator.serviceWorker.register(SERVICE_WORKER).catch(() => undefined);
    if (!hasStoredSession()) void endForgottenPush();
  }, TIME_TO_START);
  navigator.serviceWorker.addEventListener('message', ({ data }: MessageEvent<{ open?: string } | null>) => {
    if (data?.open) open(data.open);
  });
}

/** The last session ended while no page of ours was open, and its client's messages may still be coming. */
async function endForgottenPush(): Promise<void> {
  if (globalThis.Notification?.permission !== 'granted') return;
  const { endPush } = await import('./end-push');
  await endPush();
}
