import { InjectionToken, inject } from '@angular/core';

/** The push platform's messages to a browser. */
export interface PushMessaging {
  getToken(options: { vapidKey: string; serviceWorkerRegistration: ServiceWorkerRegistration }): Promise<string>;
  deleteToken(): Promise<boolean>;
}

export const PUSH_MESSAGING = new InjectionToken<PushMessaging>('firebase-messaging');

/** Null where the deployment has no push platform. */
export const injectFirebaseMessaging = (): PushMessaging | null => inject(PUSH_MESSAGING, { optional: true });
