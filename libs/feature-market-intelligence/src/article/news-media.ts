import { Component, input, linkedSignal } from '@angular/core';
import { VideoComponent } from '@members-area/util-market-intelligence';

/** The video of an article, else its picture. */
@Component({
  selector: 'wv-news-media',
  imports: [VideoComponent],
  template: `
    @if (video()) {
      <wv-video [address]="video()" />
    } @else if (image() && !hasFailed()) {
      <img alt="" width="640" height="360" [src]="image()" (error)="hasFailed.set(true)" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    img,
    wv-video {
      inline-size: 100%;
      max-block-size: 20rem;
    }
    img {
      block-size: auto;
      aspect-ratio: 16 / 9;
      border-radius: var(--radius-2xl);
      background: var(--background-100);
      object-fit: cover;
    }
  `,
})
export class NewsMediaComponent {
  readonly video = input<string>();
  readonly image = input<string>();
  protected readonly hasFailed = linkedSignal({ source: this.image, computation: () => false });
}
