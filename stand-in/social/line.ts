import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocket, WebSocketServer } from 'ws';
import type { World } from '../world.ts';

type LineState = 'open' | 'silent' | 'closed';

/** Sockets of one kind, with the ways in which tests let them fail. */
export class Line<Watch> {
  readonly watches = new Map<WebSocket, Watch>();
  private readonly server = new WebSocketServer({ noServer: true });
  private state: LineState = 'open';
  private isNextCut = false;

  /** Takes up a connection; `open` answers what to remember of it. */
  admit(request: IncomingMessage, socket: Duplex, head: Buffer, open: (opened: WebSocket) => Watch): void {
    if (this.state === 'closed') return refuseSocket(socket);
    this.server.handleUpgrade(request, socket, head, (opened) => {
      opened.on('error', () => opened.terminate());
      opened.on('close', () => this.watches.delete(opened));
      this.watches.set(opened, open(opened));
    });
  }

  constructor(switches: World['switches'], name: string) {
    switches.set(name, (mood = 'open') => this.setMood(mood));
  }

  /** "half" cuts the next frame in two and sends the first part alone; "dropped" ends all connections, and new ones may come. */
  private setMood(mood: unknown): void {
    this.isNextCut = mood === 'half';
    if (mood === 'open' || mood === 'silent' || mood === 'closed') this.state = mood;
    if (mood === 'closed' || mood === 'dropped') this.close();
  }

  get isSilent(): boolean {
    return this.state === 'silent';
  }

  send(socket: WebSocket, frame: string | Uint8Array): void {
    if (this.state === 'silent' || socket.readyState !== WebSocket.OPEN) return;
    socket.send(this.isNextCut ? frame.slice(0, Math.ceil(frame.length / 2)) : frame);
    this.isNextCut = false;
  }

  close(): void {
    for (const socket of this.watches.keys()) socket.terminate();
  }
}

export const refuseSocket = (socket: Duplex): void => {
  socket.end('HTTP/1.1 503 Service Unavailable\r\nConnection: close\r\n\r\n');
};
