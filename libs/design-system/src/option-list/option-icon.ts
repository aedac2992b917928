import { Component, input, linkedSignal } from '@angular/core';
import { SkeletonComponent } from '../skeleton';

/** The picture of an option; a skeleton takes its place until it has loaded, or if it can't. */
@Component({
  selector: 'wv-ion-option-icon',
  imports: [SkeletonComponent],
  template: `
    <img
      loading="lazy"
      [src]="src()"
      [alt]="alt()"
      [class.loaded]="isLoaded()"
      (load)="isLoaded.set(true)"
      (error)="isLoaded.set(false)"
    />
    @if (!isLoaded()) {
      <wv-ion-skeleton />
    }
  `,
  styles: `
    :host {
      position: relative;
      flex: none;
      inline-size: var(--option-icon-size, 20px);
      block-size: var(--option-icon-size, 20px);
      border-radius: var(--radius-full);
      overflow: hidden;
    }
    img {
      inline-size: 100%;
      block-size: 100%;
      object-fit: cover;
      opacity: 0;
    }
    .loaded {
      opacity: 1;
    }
    wv-ion-skeleton {
      position: absolute;
      inset: 0;
    }
  `,
})
export class OptionIconComponent {
  readonly src = input.required<string>();
  readonly alt = input('');
  protected readonly isLoaded = linkedSignal({ source: this.src, computation: () => false });
}
