import { Service, inject } from '@angular/core';
import { isPhoneShell } from '@wv/core/util';
import { type Observable, Subject, filter, map } from 'rxjs';
import * as z from 'zod/mini';
import { Logger } from './logging/logger';

const messageSchema = z.strictObject({ event: z.string(), payload: z.optional(z.unknown()) });

export type BroadcastMessage = z.output<typeof messageSchema>;

/** Messages between the open tabs of one browser. The phone shell has only one view, so the service does nothing there. */
@Service()
export class BroadcastChannelService {
  private readonly logger = inject(Logger);
  private readonly messages = new Subject<BroadcastMessage>();
  private channel?: BroadcastChannel;

  init(): void {
    if (isPhoneShell() || this.channel) return;
    this.channel = new BroadcastChannel('wv_ma_pwa_channel');
    this.channel.onmessage = ({ data }) => this.receive(data);
  }

  postMessage(message: BroadcastMessage): void {
    this.channel?.postMessage(message);
  }

  /** The payloads of one event from now on. */
  observeMessage(event: string): Observable<unknown> {
    return this.messages.pipe(
      filter((message) => message.event === event),
      map(({ payload }) => payload),
    );
  }

  private receive(data: unknown): void {
    const result = z.safeParse(messageSchema, data);
    if (result.success) this.messages.next(result.data);
    else this.logger.warn('[CORE][BroadcastChannel] Invalid message received', { ...Object(data), issues: result.error.issues });
  }
}
