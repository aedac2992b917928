import { Component, type ElementRef, input, output, viewChild } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, IconButtonDirective } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** A line across the whole window. Its owner decides when it is open. */
@Component({
  selector: 'wv-global-banner',
  imports: [ButtonComponent, IconButtonDirective, IconComponent, TranslocoPipe],
  template: `
    <div #banner class="banner text-sm">
      <span>{{ text() }}</span>
      <button wvIonButton wvIonIconButton type="button" size="64" class="close-btn" (click)="closeBanner.emit()">
        <wv-ion-icon slot="icon-only" name="x-close" [size]="24" />{{ 'banner_close' | transloco }}
      </button>
    </div>
  `,
  styleUrl: './global-banner.css',
})
export class GlobalBannerComponent {
  readonly text = input('');
  readonly closeBanner = output();
  readonly bannerElement = viewChild.required<ElementRef<HTMLElement>>('banner');
}
