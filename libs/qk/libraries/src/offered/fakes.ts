import { type Observable, of } from 'rxjs';

const nothing = () => undefined;

/** Takes every call and holds nothing: for where the real storage is missing or blocked. */
export class QkFakeStorage implements Storage {
  readonly length = 0;
  readonly clear = nothing;
  readonly removeItem = nothing;
  readonly setItem = nothing;
  getItem(): null {
    return null;
  }
  key(): null {
    return null;
  }
}

export class QkFakeLocalStorageService extends QkFakeStorage {}

export class QkFakeNotificationService {
  permission(): NotificationPermission {
    return 'denied';
  }
  requestPermission(): Observable<NotificationPermission> {
    return of('denied');
  }
  getFcmToken(): Observable<string> {
    return of('');
  }
}

export class QkFakeCookieService {
  readonly getViewerCountry = nothing;
  readonly getViewContentIntent = nothing;
  readonly saveIntentToViewContent = nothing;
  readonly getGID = nothing;
  readonly saveGID = nothing;
  readonly removeGID = nothing;
}
