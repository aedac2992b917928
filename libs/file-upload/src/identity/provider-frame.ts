import { DOCUMENT, Component, inject, input, output } from '@angular/core';
import { SafeResourceUrlPipe } from '@wv/domains/shared/ui';
import * as z from 'zod/mini';

const MessageSchema = z.object({ payload: z.object({ value: z.string() }) });

/** The page of an identity provider. It tells by a window message how the check has ended. */
@Component({
  selector: 'wv-provider-frame',
  imports: [SafeResourceUrlPipe],
  template: `<iframe allow="camera; microphone; fullscreen" [title]="name()" [src]="address() | safeResourceUrl"></iframe>`,
  styles: `
    :host,
    iframe {
      display: block;
      inline-size: 100%;
      block-size: 100%;
    }
    iframe {
      border: 0;
    }
  `,
  host: { '(window:message)': 'hear($event)' },
})
export class ProviderFrameComponent {
  readonly address = input.required<string>();
  /** What the frame is called for those who do not see it. */
  readonly name = input.required<string>();
  readonly succeeded = output();
  private readonly page = inject(DOCUMENT);

  /** Any window may send messages here: only the provider's own count. */
  protected hear({ origin, data }: MessageEvent<unknown>): void {
    if (origin !== this.findOrigin() || typeof data !== 'string') return;
    if (readOutcome(data) === 'success') this.succeeded.emit();
  }

  private findOrigin(): string | undefined {
    const { baseURI } = this.page;
    return this.address() && URL.canParse(this.address(), baseURI) ? new URL(this.address(), baseURI).origin : undefined;
  }
}

function readOutcome(text: string): string | undefined {
  try {
    return z.safeParse(MessageSchema, JSON.parse(text)).data?.payload.value;
  } catch {
    return undefined; // providers also say what concerns nobody here
  }
}
