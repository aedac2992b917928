import { Component, computed, input } from '@angular/core';
import { encode } from 'uqr';

/** A text for the camera of another device. Drawn here: what it says goes to nobody else. */
@Component({
  selector: 'wv-ion-qr-code',
  template: `<svg role="img" [attr.aria-label]="label()" [attr.viewBox]="picture().viewBox">
    <path [attr.d]="picture().path" />
  </svg>`,
  styles: `
    :host {
      display: block;
      inline-size: 160px;
    }
    svg {
      inline-size: 100%;
      /* Cameras need dark on light, in the dark theme too. */
      background: white;
      fill: black;
      shape-rendering: crispedges;
    }
  `,
})
export class QrCodeComponent {
  readonly content = input.required<string>();
  /** For screen readers. */
  readonly label = input.required<string>();
  protected readonly picture = computed(() => {
    const { data, size } = encode(this.content(), { ecc: 'M', border: 4 });
    const path = data.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('');
    return { path, viewBox: `0 0 ${size} ${size}` };
  });
}
