import { type Observable, firstValueFrom, timeout } from 'rxjs';

/** The client or the system wants no push messages on this device. */
export class NotificationPermissionDeniedError extends Error {}

/** The browser has no notifications. */
export class NotificationApiUnavailableError extends Error {}

export interface PushPlatform {
  /** Asks for permission where that may still be asked, and returns the device's push token. */
  requestPermission(): Promise<string>;
  /** The device's own token of the last registration, on iOS. */
  getApnsToken(): string;
}

/** In ms. */
const LONGEST_REGISTRATION = 15_000;

/** A registration that never answers would keep the settings locked. */
export const inTime = <Answer>(answer: Observable<Answer>): Promise<Answer> =>
  firstValueFrom(answer.pipe(timeout(LONGEST_REGISTRATION)));
