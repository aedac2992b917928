import { Observable, Subject, share, takeUntil } from 'rxjs';

export interface SocketListener {
  opened(event: Event): void;
  /** Called once for each socket, also for one that we close ourselves. */
  closed(event?: CloseEvent): void;
}

const NORMAL_CLOSURE = 1000;

/** A socket that opens with its first subscriber and closes with the last. What is sent before it opens waits. */
export class BinarySocket {
  private readonly ended = new Subject<void>();
  private readonly waiting: Uint8Array<ArrayBuffer>[] = [];
  private socket?: WebSocket;

  readonly frames = new Observable<ArrayBuffer | string>((subscriber) => {
    const socket = (this.socket = new WebSocket(this.address));
    socket.binaryType = 'arraybuffer';
    socket.onopen = (event) => {
      this.listener.opened(event);
      for (const frame of this.waiting.splice(0)) socket.send(frame);
    };
    socket.onmessage = ({ data }) => subscriber.next(data);
    const end = (event?: CloseEvent) => {
      if (this.socket !== socket) return;
      this.socket = undefined;
      socket.onopen = socket.onmessage = socket.onclose = null;
      this.listener.closed(event);
    };
    socket.onclose = (event) => {
      end(event);
      if (event.wasClean) subscriber.complete();
      else subscriber.error(new Error(`The socket broke off (${event.code})`));
    };
    return () => {
      end();
      socket.close(NORMAL_CLOSURE);
    };
  }).pipe(takeUntil(this.ended), share());

  constructor(
    private readonly address: string,
    private readonly listener: SocketListener,
  ) {}

  send(frame: Uint8Array<ArrayBuffer>): void {
    if (this.socket?.readyState === WebSocket.OPEN) this.socket.send(frame);
    else this.waiting.push(frame);
  }

  end(): void {
    this.ended.next();
    this.ended.complete();
  }
}
