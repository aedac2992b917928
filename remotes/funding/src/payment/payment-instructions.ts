import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ClipboardDirective } from '@wv/design-system/clipboard';
import { IconComponent } from '@wv/design-system/icon';
import type { PaymentInstructions } from '../data/payment-records';
import { AddressCodeComponent } from './address-code';

/** Where clients send the money by themselves. One wrong sign loses it, so nobody has to type any of this. */
@Component({
  selector: 'fun-payment-instructions',
  imports: [AddressCodeComponent, ButtonComponent, ClipboardDirective, IconComponent, TranslocoPipe],
  template: `
    <p>{{ leads.get(instructions().kind) ?? 'funding.instructions' | transloco }}</p>
    @if (instructions().kind === 'address' && instructions().lines[0]?.[1]; as address) {
      @defer (on immediate) {
        <fun-address-code [address]="address" />
      }
    }
    <dl>
      @for (line of instructions().lines; track $index) {
        <div>
          <dt>{{ line[0] }}</dt>
          <dd>
            <bdi class="num">{{ line[1] }}</bdi>
            <button
              wvIonButton
              wvIonCopyClipboard
              type="button"
              size="32"
              buttonHierarchy="fullWidthIcon"
              [content]="line[1] ?? ''"
            >
              <wv-ion-icon slot="icon-only" name="copy" [size]="20" />{{ 'funding.copy' | transloco: { name: line[0] } }}
            </button>
          </dd>
        </div>
      }
    </dl>
  `,
  styleUrl: './payment-instructions.css',
})
export class PaymentInstructionsComponent {
  readonly instructions = input.required<PaymentInstructions>();
  protected readonly leads = new Map([
    ['address', 'funding.instructions_address'],
    ['person', 'funding.instructions_person'],
  ]);
}
