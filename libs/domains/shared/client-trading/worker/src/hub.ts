import { Connection, Listener } from './connection';
import { GatewayFrame, toTick } from './frames';
import { holdForLife, whenGone } from './life';
import {
  DailyFigures,
  FromWorker,
  Message,
  Tick,
  TickRequestSource,
  TicksWorkerCommand,
  ToWorker,
  WSState,
  WWMessageType,
} from './messages';

/** A shared worker's port to one tab, or the dedicated worker itself. */
export interface Port {
  postMessage(message: Message<FromWorker>): void;
  onmessage: ((event: MessageEvent<Message<ToWorker>>) => void) | null;
}

interface Tab {
  token: string | null;
  asked: Map<TickRequestSource, readonly string[]>;
  shown: Set<string>;
  /** Their last prices go out even if the market stands still. */
  fresh: Set<string>;
}

const FRAME = 16;

/** One socket for all tabs. Each tab gets the last price of each instrument that it shows, at most once per frame. */
export class QuotesHub implements Listener {
  private readonly tabs = new Map<Port, Tab>();
  private connection?: Connection;
  private token: string | null = null;
  /** What the gateway sends us now. */
  private subscribed = new Set<string>();
  private readonly ticks = new Map<string, Tick>();
  private readonly days = new Map<string, DailyFigures>();
  /** Whose price changed since the last frame, and whose figures of the day. */
  private readonly moved = new Set<string>();
  private readonly turned = new Set<string>();
  private frame?: ReturnType<typeof setTimeout>;
  private lock?: string;

  constructor() {
    holdForLife('quotes-worker', (lock) => {
      this.lock = lock;
      this.tell(WWMessageType.StatusInfo, { lock });
    });
  }

  join(port: Port): void {
    const tab: Tab = { token: null, asked: new Map(), shown: new Set(), fresh: new Set() };
    this.tabs.set(port, tab);
    port.onmessage = ({ data }) => this.obey(port, tab, data);
    if (this.lock) port.postMessage({ type: WWMessageType.StatusInfo, payload: { lock: this.lock } });
    port.postMessage({ type: WWMessageType.Status, payload: this.connection?.state ?? WSState.Closed });
  }

  private obey(port: Port, tab: Tab, { type, payload }: Message<ToWorker>): void {
    switch (type) {
      case TicksWorkerCommand.Connect:
        return whenGone(payload.lock, () => this.leave(port));
      case TicksWorkerCommand.TabClose:
        return this.leave(port);
      case TicksWorkerCommand.State:
        if (this.token) this.connection?.open();
        return port.postMessage({ type: WWMessageType.Status, payload: this.connection?.state ?? WSState.Closed });
      case TicksWorkerCommand.TicksEndpoint:
        this.connection ??= new Connection(payload, this);
        return this.authenticate();
      case TicksWorkerCommand.TicksAuth:
        tab.token = payload;
        if (payload) this.token = payload;
        return this.authenticate();
      case TicksWorkerCommand.TicksSubscribe:
        tab.asked.set(payload.source, payload.symbols);
        return this.show(tab);
      case TicksWorkerCommand.RequestTicks:
        tab.fresh = new Set(tab.shown);
        return this.schedule();
    }
  }

  private leave(port: Port): void {
    this.tabs.delete(port);
    this.authenticate();
    this.schedule();
  }

  private authenticate(): void {
    if (![...this.tabs.values()].some(({ token }) => token)) this.token = null;
    if (!this.token) this.connection?.close();
    else if (this.connection?.state === WSState.Connected)
      this.connection.send({ type: TicksWorkerCommand.TicksAuth, payload: this.token });
    else this.connection?.open();
  }

  private show(tab: Tab): void {
    const shown = new Set([...tab.asked.values()].flat());
    for (const symbol of shown) if (!tab.shown.has(symbol)) tab.fresh.add(symbol);
    tab.shown = shown;
    this.schedule();
  }

  changed(state: WSState): void {
    this.subscribed = new Set();
    if (state === WSState.Connected) {
      this.authenticate();
      this.schedule();
    }
    this.tell(WWMessageType.Status, state);
  }

  received(frame: GatewayFrame): void {
    if ('messages' in frame) {
      for (const message of frame.messages) {
        if (!message.ts) continue;
        const tick = toTick(message);
        this.ticks.set(tick.symbol, tick);
        this.moved.add(tick.symbol);
      }
      this.schedule();
    } else if (frame.type === WWMessageType.TicksSymbolsInitialState) {
      for (const day of frame.payload) {
        this.days.set(day.symbol, day);
        this.turned.add(day.symbol);
      }
      this.schedule();
    } else if (frame.type === WWMessageType.WsMessage) {
      for (const [port, { token }] of this.tabs)
        if (token) port.postMessage({ type: WWMessageType.WsMessage, payload: frame.payload });
    }
  }

  measured(latency: number): void {
    this.tell(WWMessageType.PingPongLatency, latency);
  }

  failed(text: string, context?: unknown): void {
    const [port] = this.tabs.keys();
    port?.postMessage({ type: WWMessageType.Logs, payload: { text, context } });
  }

  private tell<Type extends keyof FromWorker>(type: Type, payload: FromWorker[Type]): void {
    for (const port of this.tabs.keys()) port.postMessage({ type, payload } as Message<FromWorker>);
  }

  private schedule(): void {
    this.frame ??= setTimeout(() => {
      this.frame = undefined;
      this.subscribe();
      this.deliver();
    }, FRAME);
  }

  /** Tells the gateway what came into view since the last frame, and what left it. */
  private subscribe(): void {
    const wanted = new Set<string>();
    for (const { shown } of this.tabs.values()) for (const symbol of shown) wanted.add(symbol);
    const gone = [...this.subscribed].filter((symbol) => !wanted.has(symbol));
    for (const symbol of gone) {
      this.ticks.delete(symbol);
      this.days.delete(symbol);
    }
    if (this.connection?.state !== WSState.Connected) return;
    const added = [...wanted].filter((symbol) => !this.subscribed.has(symbol));
    this.subscribed = wanted;
    if (gone.length) this.connection.send({ type: TicksWorkerCommand.TicksUnsubscribe, payload: { symbols: gone } });
    if (added.length) this.connection.send({ type: TicksWorkerCommand.TicksSubscribe, payload: { symbols: added } });
  }

  private deliver(): void {
    for (const [port, { shown, fresh }] of this.tabs) {
      const pick = <Value>(changed: Set<string>, values: Map<string, Value>) =>
        [...(fresh.size ? new Set([...changed, ...fresh]) : changed)]
          .filter((symbol) => shown.has(symbol))
          .flatMap((symbol) => values.get(symbol) ?? []);
      const [days, ticks] = [pick(this.turned, this.days), pick(this.moved, this.ticks)];
      fresh.clear();
      if (days.length) port.postMessage({ type: WWMessageType.TicksSymbolsInitialState, payload: days });
      if (ticks.length) port.postMessage({ type: WWMessageType.SubmitTicks, payload: ticks });
    }
    this.moved.clear();
    this.turned.clear();
  }
}
