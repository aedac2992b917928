import { randomInt } from 'node:crypto';
import type { WebSocket } from 'ws';
import { type FrameCode, type FrameKeys, FRAMES } from '../../libs/social-trading/core/src/competitions/frames.ts';
import type { Client } from '../clients/clients.ts';
import type { World } from '../world.ts';
import { Line } from './line.ts';

interface Watch {
  client?: Client;
  channels: Set<string>;
}

/** The live socket of competitions: frames of channels, with payloads that are JSON text themselves. */
export class LiveSocket {
  private readonly line: Line<Watch>;
  /** Full names in place of the short ones. */
  private isLong = false;

  constructor({ sockets, sessions, switches }: World) {
    this.line = new Line(switches, 'liveSocket');
    switches.set('liveNames', (names) => (this.isLong = names === 'long'));
    sockets.doors.set('/pubha/app', {
      admit: (...connection) =>
        this.line.admit(...connection, (opened) => {
          const watch: Watch = { client: sessions.clientOfCookie(connection[0]), channels: new Set() };
          opened.on('message', (data) => this.read(opened, watch, String(data)));
          const id = `${randomInt(1_000_000)}.${randomInt(1_000_000)}`;
          this.write(opened, 'pusher:connection_established', { socket_id: id, activity_timeout: 120 });
          return watch;
        }),
      close: () => this.line.close(),
    });
  }

  hasListeners = (channel: string): boolean => [...this.line.watches.values()].some(({ channels }) => channels.has(channel));

  /** Tells everybody who follows the channel. */
  push(channel: string, code: FrameCode, payload: object, only?: Client): void {
    const [name, keys] = FRAMES[code];
    for (const [socket, { channels, client }] of this.line.watches) {
      if (!channels.has(channel) || (only && only !== client)) continue;
      this.write(socket, this.isLong ? name : code, this.isLong ? payload : shorten(payload, keys), channel);
    }
  }

  private read(socket: WebSocket, watch: Watch, text: string): void {
    let frame: { event?: string; data?: { channel?: string } | string };
    try {
      frame = JSON.parse(text) ?? {};
      if (typeof frame.data === 'string') frame.data = JSON.parse(frame.data || '{}') as object;
    } catch {
      return this.write(socket, 'pusher:error', { code: 4200, message: 'This is no JSON' });
    }
    const channel = (frame.data as { channel?: string } | undefined)?.channel ?? '';
    if (frame.event === 'pusher:ping') return this.write(socket, 'pusher:pong');
    if (frame.event === 'pusher:unsubscribe') watch.channels.delete(channel);
    if (frame.event !== 'pusher:subscribe') return;
    // What concerns one client is for them alone.
    if (channel.startsWith('profile.') && channel !== `profile.${watch.client?.profileId}`) {
      return this.write(socket, 'pusher:error', { code: 4009, message: 'This channel belongs to somebody else' });
    }
    watch.channels.add(channel);
    this.write(socket, 'pusher_internal:subscription_succeeded', {}, channel);
  }

  private write(socket: WebSocket, event: string, data?: unknown, channel?: string): void {
    this.line.send(socket, JSON.stringify({ event, channel, data: data && JSON.stringify(data) }));
  }
}

/** The same record under short names; members without one stay away, and a direction becomes a number. */
function shorten(value: unknown, keys: FrameKeys): unknown {
  if (Array.isArray(value)) return value.map((item) => shorten(item, keys));
  if (typeof value !== 'object' || !value) return value;
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, member]) => {
      const key = keys[name];
      if (!key) return [];
      if (name === 'direction') return [[key, member === 'BUY' ? 1 : 2]];
      return [typeof key === 'string' ? [key, member] : [key[0], shorten(member, key[1])]];
    }),
  );
}
