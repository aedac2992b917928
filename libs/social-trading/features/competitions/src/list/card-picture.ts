import { Component, input } from '@angular/core';
import { RemoteUrlPipe } from '@wv/social-trading/ui/figures';

/** The gateway's own picture of a competition, by its path there. */
@Component({
  selector: 'st-card-picture',
  imports: [RemoteUrlPipe],
  template: '<img alt="" [src]="path() | remoteUrl" />',
  styles: `
    img {
      position: absolute;
      inset: 0;
      inline-size: 100%;
      block-size: 100%;
      object-fit: cover;
    }
  `,
})
export class CardPictureComponent {
  readonly path = input.required<string>();
}
