import { Component, input } from '@angular/core';
import { SpinnerComponent } from '@wv/design-system/spinner';

/** Covers what is loading. */
@Component({
  selector: 'common-loading',
  imports: [SpinnerComponent],
  template: `
    <div class="k-loading-mask z-50">
      <wv-ion-spinner [class]="'k-loading-image ' + containerClass()" />
    </div>
  `,
  styles: `
    .k-loading-mask {
      position: absolute;
      inset: 0;
      z-index: 1;
      overflow: hidden;
      border-radius: inherit;
    }
    wv-ion-spinner {
      --spinner-size: 32px;
    }
  `,
})
export class LoadingComponent {
  readonly containerClass = input('');
}
