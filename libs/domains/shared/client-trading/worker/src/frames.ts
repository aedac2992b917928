import type { DailyFigures, Push, Tick, TicksWorkerCommand, WWMessageType } from './messages';

/** The gateway's short form of a price: symbol, bid and ask, time in milliseconds. */
interface TickFrame {
  ts: { tk: { sl: string; ba: [bid: number, ask: number]; tt: number } };
}

/** What the gateway sends over the quotes socket. */
export type GatewayFrame =
  | { messages: TickFrame[] }
  | { type: typeof WWMessageType.TicksSymbolsInitialState; payload: DailyFigures[] }
  | { type: typeof WWMessageType.WsMessage; payload: Push }
  /** Our own heartbeat, sent back. */
  | { type: typeof WWMessageType.Heartbeat; payload: number };

/** What the worker sends to the gateway. */
export type WorkerFrame =
  | { type: typeof TicksWorkerCommand.TicksAuth; payload: string }
  | {
      type: typeof TicksWorkerCommand.TicksSubscribe | typeof TicksWorkerCommand.TicksUnsubscribe;
      payload: { symbols: string[] };
    }
  | { type: typeof WWMessageType.Heartbeat; payload: number };

export const toTick = ({ ts: { tk } }: TickFrame): Tick => ({ symbol: tk.sl, bid: tk.ba[0], ask: tk.ba[1], time: tk.tt });
