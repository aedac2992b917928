import { InjectionToken } from '@angular/core';

export interface PlatformConfig {
  /** Also for the warnings of guarded methods. */
  enableConsoleLogging?: boolean;
  baseHref?: string;
  /** The public key of the web-push application server. */
  vapidKey?: string;
  firebase?: {
    /** The path of the push service worker's script. */
    serviceWorker: string;
    /** The push platform's settings of the web application. */
    config: Record<string, string>;
    /** Starts the push platform's kit with its settings and asks it for the device's token. */
    getToken(
      config: Record<string, string>,
      options: { vapidKey?: string; serviceWorkerRegistration: ServiceWorkerRegistration },
    ): Promise<string>;
  };
}

export const PLATFORM_CONFIG = new InjectionToken<PlatformConfig>('PLATFORM_CONFIG');
