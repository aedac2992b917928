import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { QrCodeComponent } from '@wv/design-system/qr-code';

/** An address for the camera of the phone that holds the client's coins. Apart, so that only those who need it load it. */
@Component({
  selector: 'fun-address-code',
  imports: [QrCodeComponent, TranslocoPipe],
  template: `<wv-ion-qr-code [content]="address()" [label]="'funding.qr_code' | transloco" />`,
})
export class AddressCodeComponent {
  readonly address = input.required<string>();
}
