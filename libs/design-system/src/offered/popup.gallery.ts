import { CdkOverlayOrigin } from '@angular/cdk/overlay';
import { Component, signal } from '@angular/core';
import { ButtonComponent } from '../button';
import { ClipboardDirective } from '../clipboard';
import { TooltipDirective, type TooltipPosition } from '../tooltip';
import { PopupComponent } from './popup';

@Component({
  selector: 'wv-popup-gallery',
  imports: [ButtonComponent, CdkOverlayOrigin, ClipboardDirective, PopupComponent, TooltipDirective],
  template: `
    <div class="row">
      <button
        #anchor="cdkOverlayOrigin"
        cdkOverlayOrigin
        wvIonButton
        type="button"
        size="40"
        buttonHierarchy="border"
        (click)="isOpen.set(true)"
      >
        Open a popup
      </button>
      <wv-ion-popup position="bottom" [overlayOrigin]="anchor" [(isOpen)]="isOpen"
        ><p>Any content, beside its anchor.</p></wv-ion-popup
      >
      @for (position of positions; track position) {
        <button
          wvIonButton
          wvIonTooltip
          type="button"
          size="40"
          buttonHierarchy="greyVersion"
          content="Free margin is what you can still open positions with."
          [options]="{ position, withArrow: true }"
        >
          {{ position }}
        </button>
      }
      <button wvIonButton wvIonCopyClipboard type="button" size="40" buttonHierarchy="linkColor" content="50128841">
        Copy 50128841
      </button>
    </div>
  `,
})
export default class PopupGallery {
  protected readonly isOpen = signal(false);
  protected readonly positions: TooltipPosition[] = ['top', 'bottom', 'start', 'end'];
}
