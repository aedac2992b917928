interface CompactTick {
  readonly ts: {
    readonly tk: { readonly sl: string; readonly ba: readonly [bid: number, ask: number]; readonly tt: unknown };
    readonly sid: number;
    readonly tc: unknown;
  };
}

type Message = Readonly<Record<string, unknown>>;

const expand = ({ ts: { tk, sid, tc } }: CompactTick) => ({
  tickService: {
    tick: { symbol: tk.sl, bidAsk: { bid: tk.ba[0], ask: tk.ba[1] }, tickTime: tk.tt },
    serverId: sid,
    trace: tc,
  },
});

/** Writes the short ticks of the JSON socket out in full. The first message tells for all whether they are short. */
export class GatewayTickAdapter {
  readonly messages: readonly Message[];

  constructor(messages: readonly Message[]) {
    this.messages =
      messages[0] && 'ts' in messages[0] ? messages.map((message) => expand(message as unknown as CompactTick)) : messages;
  }
}
