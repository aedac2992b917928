import { DOCUMENT, Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isPhoneShell } from '@wv/core/util';
import {
  BehaviorSubject,
  EMPTY,
  type Observable,
  Subject,
  type Subscription,
  filter,
  fromEvent,
  map,
  merge,
  of,
  share,
  startWith,
  switchMap,
  tap,
  throttleTime,
  timer,
} from 'rxjs';

/** In ms: 6 hours. */
export const INACTIVITY_TIMEOUT_MS = 21_600_000;
/** An ISO time, by the device's clock. */
export const LAST_USER_ACTIVITY_KEY = 'lastUserActivity';
/** "true" or "false"; missing means on. */
export const IS_INACTIVITY_TIMER_ENABLED_KEY = 'isInactivityTimerEnabled';

const activityOn = (page: Document): Observable<Event> =>
  merge(...['mousemove', 'mousedown', 'keydown'].map((name) => fromEvent(page, name, { passive: true })));

/** Reports when nobody has used the application for six hours, in any of the browser's tabs. */
@Service()
export class UserActivityService {
  private readonly page = inject(DOCUMENT);
  private readonly frames = new Subject<Event>();
  private readonly isOn = new BehaviorSubject(localStorage.getItem(IS_INACTIVITY_TIMER_ENABLED_KEY) !== 'false');
  private readonly activity$ = merge(activityOn(this.page), this.frames).pipe(throttleTime(500), share());

  /** Once each time the countdown runs out; the next activity restarts it. */
  readonly inactivityLogout$: Observable<void> = this.isOn.pipe(switchMap((isOn) => (isOn ? this.countdown() : EMPTY)));

  constructor() {
    storageEvents(IS_INACTIVITY_TIMER_ENABLED_KEY)
      .pipe(takeUntilDestroyed())
      .subscribe(({ newValue }) => this.isOn.next(newValue === 'true'));
  }

  recordUserActivity(): Subscription {
    return this.activity$.subscribe(() => localStorage.setItem(LAST_USER_ACTIVITY_KEY, new Date().toISOString()));
  }

  hasBeenActiveRecently(): boolean {
    const last = localStorage.getItem(LAST_USER_ACTIVITY_KEY);
    // eslint-disable-next-line no-restricted-syntax -- noted by this device
    return isPhoneShell() || last === null || Date.parse(last) + INACTIVITY_TIMEOUT_MS >= Date.now();
  }

  enableInactivityTimer(): void {
    this.turn(true);
  }

  disableInactivityTimer(): void {
    this.turn(false);
  }

  /** Activity inside an embedded page of our own counts too. */
  registerIframeUserEvents(frame: HTMLIFrameElement): void {
    const page = isPhoneShell() ? null : frame.contentDocument;
    if (page) activityOn(page).subscribe((event) => this.frames.next(event));
  }

  private turn(isOn: boolean): void {
    this.isOn.next(isOn);
    localStorage.setItem(IS_INACTIVITY_TIMER_ENABLED_KEY, String(isOn));
  }

  private countdown(): Observable<void> {
    let last = Date.now();
    return merge(this.activity$, storageEvents(LAST_USER_ACTIVITY_KEY)).pipe(
      startWith(undefined),
      switchMap(() => {
        // Timers may stand still while the machine sleeps: the first movement afterwards comes too late.
        const isOverdue = Date.now() - last > INACTIVITY_TIMEOUT_MS;
        last = Date.now();
        return isOverdue ? of(undefined) : timer(INACTIVITY_TIMEOUT_MS).pipe(tap(() => (last = Infinity)));
      }),
      map(() => undefined),
    );
  }
}

const storageEvents = (name: string): Observable<StorageEvent> =>
  fromEvent<StorageEvent>(window, 'storage').pipe(filter(({ key }) => key === name));
