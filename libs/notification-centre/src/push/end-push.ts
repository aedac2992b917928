import { getNativePlugin } from '@wv/core/util';
import { PushKey } from './push-keys';

interface PushPlugin {
  unregister(): Promise<void>;
  removeAllDeliveredNotifications(): Promise<void>;
}

/**
 * Once a session is over, wherever it was ended: nothing more of the client's comes to this device or stays on its screen, also
 * if the gateway can't be told. What they want is kept for their next session.
 */
export async function endPush(): Promise<void> {
  localStorage.removeItem(PushKey.Initialized);
  localStorage.removeItem(PushKey.Token);
  const phone = getNativePlugin<PushPlugin>('PushNotifications');
  const worker = await navigator.serviceWorker?.getRegistration();
  const subscription = await worker?.pushManager?.getSubscription();
  for (const notification of (await worker?.getNotifications()) ?? []) notification.close();
  await Promise.allSettled([subscription?.unsubscribe(), phone?.unregister(), phone?.removeAllDeliveredNotifications()]);
}
