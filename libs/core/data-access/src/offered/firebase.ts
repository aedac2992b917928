import { InjectionToken, type Provider, inject } from '@angular/core';
import { PUSH_MESSAGING, type PushMessaging } from '../push-platform';

export interface PushRemoteConfig {
  settings: { fetchTimeoutMillis: number };
}

/** The push and analytics platform, started with the deployment's settings. Its kit is the deployment's choice. */
export interface PushPlatform {
  getMessaging(): PushMessaging;
  getRemoteConfig(): PushRemoteConfig;
}

const APPLICATION = new InjectionToken<PushPlatform>('firebase');

const REMOTE_CONFIG = new InjectionToken<PushRemoteConfig>('firebase-remote-config');

export const provideFirebase = (factory: () => PushPlatform): Provider => ({ provide: APPLICATION, useFactory: factory });
export const injectFirebase = (): PushPlatform => inject(APPLICATION);
export const provideFirebaseMock = (value: PushPlatform): Provider => ({ provide: APPLICATION, useValue: value });

export const provideFirebaseMessaging = (): Provider => ({
  provide: PUSH_MESSAGING,
  useFactory: () => injectFirebase().getMessaging(),
});

export const provideFirebaseMessagingMock = (value: PushMessaging): Provider => ({ provide: PUSH_MESSAGING, useValue: value });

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
