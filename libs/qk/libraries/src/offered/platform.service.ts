import { Platform } from '@angular/cdk/platform';
import { isPlatformBrowser } from '@angular/common';
import { PLATFORM_ID, Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { QkLoggerService } from '../logger.service';
import { QkBrowserNotificationService } from './browser-notification.service';
import { CatchMethodErrors } from './catch-method-errors';
import { QkCookieService } from './cookie.service';
import { QkFakeCookieService, QkFakeLocalStorageService, QkFakeNotificationService, QkFakeStorage } from './fakes';
import { QkLocalStorageService } from './local-storage.service';
import { PLATFORM_CONFIG } from './platform-config';

/** The browser's features, with substitutes that do nothing where it has none. */
@CatchMethodErrors
@Service({ autoProvided: false })
export class QkPlatformService {
  private readonly config = inject(PLATFORM_CONFIG);
  private readonly platform = inject(Platform);
  private readonly logger = inject(QkLoggerService);
  private readonly router = inject(Router);
  private readonly inBrowser = isPlatformBrowser(inject(PLATFORM_ID));
  private readonly window = this.inBrowser ? globalThis.window : undefined;
  private readonly storages = this.chooseStorages();

  readonly shouldConsoleError = !!this.config.enableConsoleLogging;

  isServerSide(): boolean {
    return !this.inBrowser;
  }
  isBrowser(): boolean {
    return this.inBrowser;
  }
  getWindow(): (Window & typeof globalThis) | undefined {
    return this.window;
  }
  getDocument(): Document | undefined {
    return this.window?.document;
  }
  isSafari(): boolean {
    return this.platform.SAFARI;
  }
  supports(condition: string): boolean {
    return !!this.window?.CSS.supports(condition);
  }

  getLocalStorage(): Storage {
    return this.storages.local;
  }
  getSessionStorage(): Storage {
    return this.storages.session;
  }
  getLocalStorageService(): Storage {
    return this.inBrowser ? new QkLocalStorageService() : new QkFakeLocalStorageService();
  }
  getCookieService(): QkCookieService | QkFakeCookieService {
    return this.inBrowser ? new QkCookieService() : new QkFakeCookieService();
  }
  getNotificationService(): QkBrowserNotificationService | QkFakeNotificationService {
    const page = this.window;
    return page?.Notification && page.navigator.serviceWorker && page.PushManager
      ? new QkBrowserNotificationService(this.config, this.router, page)
      : new QkFakeNotificationService();
  }
  getNavigationProvider(): { redirectTo(address: string): void } {
    return { redirectTo: (address) => this.window?.location.assign(address) };
  }

  private chooseStorages(): { local: Storage; session: Storage } {
    try {
      if (this.window) return { local: this.window.localStorage, session: this.window.sessionStorage };
    } catch (error) {
      this.logger.error(`Storage error details: ${error}`);
    }
    return { local: new QkFakeStorage(), session: new QkFakeStorage() };
  }
}
