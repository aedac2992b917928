import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AssetsPipe } from '@wv/domains/shared/ui';
import { ImageBlobService } from '@wv/social-trading/core/gateway';

/** A picture of the gateway, or with `isRelative` one of the application's own. One that fails to load is gone for good. */
@Component({
  selector: 'common-image',
  imports: [TranslocoPipe],
  providers: [AssetsPipe, ImageBlobService],
  template: `
    @if (url() && !hasFailed()) {
      <span [class]="'relative object-cover ' + wrapperClass()">
        <img
          loading="lazy"
          [alt]="altAttr() ? (altAttr() | transloco) : ''"
          [attr.height]="height()"
          [attr.width]="width()"
          [class]="class()"
          [src]="address()"
          (error)="hasFailed.set(true)"
        />
      </span>
    }
  `,
  styles: `
    span {
      display: grid;
      place-items: center;
    }
    img {
      object-fit: cover;
    }
  `,
})
export class ImageComponent {
  readonly url = input('');
  /** In px, as the height. */
  readonly width = input('40');
  readonly height = input('40');
  readonly class = input('');
  readonly wrapperClass = input('');
  readonly fallbackClass = input('');
  readonly altAttr = input('');
  readonly isRelative = input(false);

  private readonly assets = inject(AssetsPipe);
  private readonly pictures = inject(ImageBlobService);
  protected readonly hasFailed = signal(false);
  protected readonly address = computed(() =>
    this.isRelative() ? this.assets.transform(this.url()) : this.pictures.baseUrl + this.url(),
  );
}
