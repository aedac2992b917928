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

export interface WorkerScope {
  readonly location: Location;
  readonly clients: { claim(): Promise<void> };
  readonly registration: { readonly navigationPreload?: { enable(): Promise<void> } };
  skipWaiting(): Promise<void>;
  addEventListener(name: 'install' | 'activate', act: (event: BackgroundEvent) => void): void;
  addEventListener(name: 'fetch', act: (event: RequestEvent) => void): void;
}
