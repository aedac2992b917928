import { Component, input, linkedSignal } from '@angular/core';

/** The picture of an option, with a grey disc in its place until it has loaded. */
@Component({
  selector: 'wv-ion-option-icon',
  template: `<img
    loading="lazy"
    [src]="src()"
    [alt]="alt()"
    [class.loaded]="isLoaded()"
    (load)="isLoaded.set(true)"
    (error)="isLoaded.set(false)"
  />`,
  styles: `
    :host {
      flex: none;
      inline-size: var(--option-icon-size, 20px);
      block-size: var(--option-icon-size, 20px);
      border-radius: var(--radius-full);
      overflow: hidden;
      background: var(--background-200-alpha);
    }
    :host:has(.loaded) {
      background: none;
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
  `,
})
export class OptionIconComponent {
  readonly src = input.required<string>();
  readonly alt = input('');
  protected readonly isLoaded = linkedSignal({ source: this.src, computation: () => false });
}
