import { InjectionToken, type Provider, inject } from '@angular/core';

/** The push platform's messages to a browser. */
export interface PushMessaging {
  getToken(options: { vapidKey: string; serviceWorkerRegistration: ServiceWorkerRegistration }): Promise<string>;
  deleteToken(): Promise<boolean>;
}

export interface PushRemoteConfig {
  settings: { fetchTimeoutMillis: number };
}

/** The push and analytics platform, started with the deployment's settings. Its kit is the deployment's choice. */
export interface PushPlatform {
  getMessaging(): PushMessaging;
  getRemoteConfig(): PushRemoteConfig;
}

const APPLICATION = new InjectionToken<PushPlatform>('firebase');
const MESSAGING = new InjectionToken<PushMessaging>('firebase-messaging');
const REMOTE_CONFIG = new InjectionToken<PushRemoteConfig>('firebase-remote-config');

export const provideFirebase = (factory: () => PushPlatform): Provider => ({ provide: APPLICATION, useFactory: factory });
export const injectFirebase = (): PushPlatform => inject(APPLICATION);
export const provideFirebaseMock = (value: PushPlatform): Provider => ({ provide: APPLICATION, useValue: value });

export const provideFirebaseMessaging = (): Provider => ({
  provide: MESSAGING,
  useFactory: () => injectFirebase().getMessaging(),
});
/** Null where the deployment has no push platform. */
export const injectFirebaseMessaging = (): PushMessaging | null => inject(MESSAGING, { optional: true });
export const provideFirebaseMessagingMock = (value: PushMessaging): Provider => ({ provide: MESSAGING, useValue: value });

export const provideFirebaseRemoteConfig = (): Provider => ({
  provide: REMOTE_CONFIG,
  useFactory: () => {
    const remoteConfig = injectFirebase().getRemoteConfig();
    remoteConfig.settings.fetchTimeoutMillis = 20_000;
    return remoteConfig;
  },
});
export const injectFirebaseRemoteConfig = (): PushRemoteConfig => inject(REMOTE_CONFIG);
export const provideFirebaseRemoteConfigMock = (value: PushRemoteConfig): Provider => ({
  provide: REMOTE_CONFIG,
  useValue: value,
});
