import { Component, input, output } from '@angular/core';
import { OutsideFrameComponent } from '@wv/domains/shared/ui';
import * as z from 'zod/mini';

const MessageSchema = z.object({ payload: z.object({ value: z.string() }) });

/** The page of an identity provider. It reports the result of the check in a window message. */
@Component({
  selector: 'wv-provider-frame',
  imports: [OutsideFrameComponent],
  template: `<wv-outside-frame [address]="address()" [name]="name()" (said)="hear($event)" />`,
  styles: `
    :host {
      display: block;
      inline-size: 100%;
    }
  `,
})
export class ProviderFrameComponent {
  readonly address = input.required<string>();
  /** The frame's name for screen readers. */
  readonly name = input.required<string>();
  readonly succeeded = output();

  protected hear(message: unknown): void {
    if (typeof message === 'string' && readOutcome(message) === 'success') this.succeeded.emit();
  }
}

function readOutcome(text: string): string | undefined {
  try {
    return z.safeParse(MessageSchema, JSON.parse(text)).data?.payload.value;
  } catch {
    return undefined; // providers also say what concerns nobody here
  }
}
