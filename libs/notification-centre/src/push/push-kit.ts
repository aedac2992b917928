import { initializeApp } from '@firebase/app';
import { getMessaging, getToken } from '@firebase/messaging';
import type { PushMessaging } from '@wv/core/data-access';
import { PUBLIC_FIREBASE_CONFIG } from '@wv/domains/shared/config';

/** The push platform's own kit. */
export function startPushKit(): Pick<PushMessaging, 'getToken'> {
  const messaging = getMessaging(initializeApp(PUBLIC_FIREBASE_CONFIG));
  return { getToken: (options) => getToken(messaging, options) };
}
