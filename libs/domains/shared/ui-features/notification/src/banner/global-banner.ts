import { Component, type ElementRef, input, output, viewChild } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, IconButtonDirective } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/**
 * A line that concerns the whole account. Its owner decides when it is open, and where: `wvGlobalBanner` moves the application
 * aside for it, while a banner without it stays where its owner puts it. Its projected content follows the text.
 */
@Component({
  selector: 'wv-global-banner',
  imports: [ButtonComponent, IconButtonDirective, IconComponent, TranslocoPipe],
  template: `
    <div #banner class="banner text-sm">
      @if (icon(); as icon) {
        <wv-ion-icon [name]="icon" [size]="16" />
      }
      <span>{{ text() }} <ng-content /></span>
      @if (isClosable()) {
        <!-- A banner that has just taken another one's place can't be closed at once: nobody would have read it. -->
        <button data-sends wvIonButton wvIonIconButton type="button" size="64" class="close-btn" (click)="closeBanner.emit()">
          <wv-ion-icon slot="icon-only" name="x-close" [size]="24" />{{ 'banner_close' | transloco }}
        </button>
      }
    </div>
  `,
  styleUrl: './global-banner.css',
})
export class GlobalBannerComponent {
  readonly text = input('');
  readonly icon = input('');
  /** Without it, the banner stays for as long as it is true. */
  readonly isClosable = input(true);
  readonly closeBanner = output();
  readonly bannerElement = viewChild.required<ElementRef<HTMLElement>>('banner');
}
