/** What the browser gives to a script that serves the application in the background, as far as ours uses it. */
export interface BackgroundEvent extends Event {
  /** Keeps the script awake until this has ended. */
  waitUntil(work: Promise<unknown>): void;
}

export interface RequestEvent extends BackgroundEvent {
  readonly request: Request;
  /** The answer to a page's request, if the browser has sent that already. */
  readonly preloadResponse: Promise<Response | undefined>;
  respondWith(answer: Promise<Response>): void;
}

export interface PushEvent extends BackgroundEvent {
  readonly data: { json(): unknown } | null;
}

export interface NotificationEvent extends BackgroundEvent {
  readonly notification: Notification;
}

/** An open page of the application. */
export interface PageClient {
  readonly visibilityState: DocumentVisibilityState;
  focus(): Promise<unknown>;
  postMessage(message: unknown): void;
}

export interface WorkerScope {
  readonly location: Location;
  readonly clients: {
    claim(): Promise<void>;
    matchAll(options: { type: 'window'; includeUncontrolled: boolean }): Promise<readonly PageClient[]>;
    openWindow(address: string): Promise<unknown>;
  };
  readonly registration: {
    readonly navigationPreload?: { enable(): Promise<void> };
    showNotification(title: string, options: NotificationOptions): Promise<void>;
  };
  skipWaiting(): Promise<void>;
  addEventListener(name: 'install' | 'activate', act: (event: BackgroundEvent) => void): void;
  addEventListener(name: 'fetch', act: (event: RequestEvent) => void): void;
  addEventListener(name: 'push', act: (event: PushEvent) => void): void;
  addEventListener(name: 'notificationclick', act: (event: NotificationEvent) => void): void;
}
