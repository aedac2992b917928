import { HAS_ENDED_IDLE_KEY } from '@members-area/auth';
import { getNativePlugin } from '@wv/core/util';
import { PushKey } from './push-keys';

interface PushPlugin {
  unregister(): Promise<void>;
  removeAllDeliveredNotifications(): Promise<void>;
}

/** Clients whose session ended because they were away still hear of a margin call, until somebody else logs in. */
export const pushGoesOn = (): boolean => !!localStorage.getItem(HAS_ENDED_IDLE_KEY);

/** Once a session is over, wherever it was ended. What its client wants is kept for their next session. */
export async function endPush(): Promise<void> {
  if (pushGoesOn()) return;
  localStorage.removeItem(PushKey.Initialized);
  localStorage.removeItem(PushKey.Token);
  await silencePush();
}

/** Nothing more of a client's comes to this device or stays on its screen, also if the gateway can't be told. */
export async function silencePush(): Promise<void> {
  const phone = getNativePlugin<PushPlugin>('PushNotifications');
  const worker = await navigator.serviceWorker?.getRegistration();
  const subscription = await worker?.pushManager?.getSubscription();
  for (const notification of (await worker?.getNotifications()) ?? []) notification.close();
  await Promise.allSettled([subscription?.unsubscribe(), phone?.unregister(), phone?.removeAllDeliveredNotifications()]);
}
