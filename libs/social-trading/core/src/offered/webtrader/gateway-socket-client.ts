import { DestroyRef, InjectionToken, type Provider, Service, inject, signal } from '@angular/core';
import { ST_ENVIRONMENT } from '@wv/social-trading/core/gateway';
import { Subject } from 'rxjs';

export const WEBSOCKET_URL = new InjectionToken<string>('WEBSOCKET_URL');
export const provideWebsocketUrl = (url: string): Provider => ({ provide: WEBSOCKET_URL, useValue: url });
export const injectWebsocketUrl = (): string => inject(WEBSOCKET_URL);

export const GatewayConnectionState = {
  Disconnected: 'disconnected',
  Connected: 'connected',
  Initializing: 'initializing',
} as const;
export const DeviceType = { Android: 'android', Ios: 'ios', Other: 'other' } as const;

/** Each message has one member, which names its kind. */
export interface Envelope {
  readonly messages: readonly Readonly<Record<string, unknown>>[];
}

const connectionEvent = (message: string): Envelope => ({ messages: [{ connectionEvent: { result: { message } } }] });

/** The broker's JSON socket. A new connection takes over from the last one only once it is open. */
@Service({ autoProvided: false })
export class GatewaySocketClient {
  private readonly url = injectWebsocketUrl();
  private readonly environment = inject(ST_ENVIRONMENT);
  private readonly envelopes = new Subject<Envelope>();
  private readonly isConnected = signal(false);
  private readonly opening = new Set<WebSocket>();
  private current?: WebSocket;
  private refresh?: ReturnType<typeof setInterval>;

  readonly connected = this.isConnected.asReadonly();

  constructor() {
    inject(DestroyRef).onDestroy(() => {
      this.stopRefresh();
      this.disconnect();
    });
  }

  getMessages = () => this.envelopes.asObservable();

  connect(): void {
    const socket = new WebSocket(this.url);
    this.opening.add(socket);
    socket.onopen = () => {
      this.note('wsgwo');
      this.opening.delete(socket);
      if (this.current) {
        this.note('wsgwcold');
        this.drop();
      }
      this.current = socket;
      this.isConnected.set(true);
      this.envelopes.next(connectionEvent('Connected'));
    };
    socket.onmessage = ({ data }) => this.read(data);
    socket.onerror = (event) => this.note('wserr', event);
    socket.onclose = () => {
      this.note('wsgwc');
      this.opening.delete(socket);
      // Else what came last would pass for live.
      if (socket === this.current) this.drop();
    };
  }

  /** Also gives up what is still opening. */
  disconnect(): void {
    for (const socket of this.opening) {
      socket.onopen = null;
      socket.close();
    }
    this.opening.clear();
    if (this.current) this.drop();
  }

  /** Without an open socket the message is lost. */
  sendMessage(message: unknown): void {
    if (this.current?.readyState === WebSocket.OPEN) this.current.send(JSON.stringify(message));
    else this.note('wsgwno', { socketstate: this.current?.readyState, message });
  }

  /** In ms. */
  scheduleRefresh(period: number): void {
    clearInterval(this.refresh);
    this.refresh = setInterval(() => {
      this.note('refrwscon');
      this.connect();
    }, period);
  }
  stopRefresh(): void {
    if (this.refresh === undefined) return;
    clearInterval(this.refresh);
    this.refresh = undefined;
    this.note('refrwsst');
  }

  private drop(): void {
    const socket = this.current;
    this.current = undefined;
    this.note('wsgwd');
    socket?.close();
    this.isConnected.set(false);
    this.envelopes.next(connectionEvent('Disconnected'));
  }

  private read(text: string): void {
    let envelope: Envelope;
    try {
      envelope = JSON.parse(text);
    } catch (error) {
      return this.note('e', error);
    }
    this.envelopes.next(envelope);
  }

  private note(tag: string, detail?: unknown): void {
    if (!this.environment.production) console.info(tag, new Date(), detail);
  }
}
