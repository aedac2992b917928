import { Component, input, linkedSignal } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

/** A picture of a document, with a grey block in its place until it has come. */
@Component({
  selector: 'app-document-example-image',
  imports: [SkeletonComponent],
  template: `
    @if (isLoading()) {
      <wv-ion-skeleton />
    }
    <img [src]="imageSrc()" [alt]="alt()" (load)="isLoading.set(false)" (error)="isLoading.set(false)" />
  `,
  styles: `
    wv-ion-skeleton {
      block-size: 200px;
      border-radius: 0;
    }
    wv-ion-skeleton + img {
      position: absolute;
      opacity: 0;
    }
    img {
      display: block;
      max-inline-size: 100%;
      margin-inline: auto;
    }
  `,
})
export class DocumentExampleImageComponent {
  readonly imageSrc = input.required<string>();
  readonly alt = input.required<string>();
  protected readonly isLoading = linkedSignal({ source: this.imageSrc, computation: () => true });
}
