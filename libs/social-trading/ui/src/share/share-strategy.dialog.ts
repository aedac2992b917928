import { Component, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { ToasterNotificationService, copyImageToClipboard } from '@wv/social-trading/core/shell';
import { SanitizeUrlPipe } from '../figures';
import type { SharedStrategy } from './qr-code.service';

/** A strategy's QR code and link, to be copied. */
@Component({
  selector: 'common-share-strategy-dialog',
  imports: [ButtonComponent, ModalComponent, ModalHeaderDirective, SanitizeUrlPipe, TranslocoPipe],
  template: `
    <wv-ion-modal>
      <h2 wvIonModalHeader>{{ 'strategy_share' | transloco }}</h2>
      <img #image [alt]="copyPath() || 'QR CODE'" [src]="qrCode() | sanitizeURL" (load)="loaded()" />
      @if (user()?.handle; as name) {
        <p>
          <bdi>{{ '@' + name }}</bdi>
        </p>
      }
      <button
        wvIonButton
        type="button"
        buttonHierarchy="border"
        size="48"
        [disabled]="!isLoaded()"
        (click)="copyImgToClipboard(image)"
      >
        {{ 'common.copyQrCode' | transloco }}
      </button>
      <button wvIonButton type="button" buttonHierarchy="greyVersion" size="48" (click)="copyToClipboard()">
        <bdi>{{ copyPath() }}</bdi>
      </button>
    </wv-ion-modal>
  `,
  styles: `
    img {
      display: block;
      inline-size: min(100%, 280px);
      margin: 0 auto;
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-2xl);
      image-rendering: pixelated;
    }
    p {
      margin: var(--spacing-lg) 0;
      text-align: center;
      font: 600 var(--type-md);
    }
    button {
      inline-size: 100%;
      margin-block-start: var(--spacing-md);
    }
    bdi {
      overflow: hidden;
      text-overflow: ellipsis;
    }
  `,
})
export class ShareStrategyDialog {
  readonly handle = input.required<string>();
  readonly user = input<SharedStrategy['user']>();
  readonly qrCode = input.required<string>();
  readonly copyPath = input('');

  protected readonly isLoaded = signal(false);
  private readonly toasts = inject(ToasterNotificationService);

  protected loaded(): void {
    this.isLoaded.set(true);
  }

  protected copyImgToClipboard(image: HTMLImageElement): void {
    copyImageToClipboard(image, () => this.confirm()).catch(() => this.refuse());
  }

  protected copyToClipboard(): void {
    navigator.clipboard.writeText(this.copyPath()).then(
      () => this.confirm(),
      () => this.refuse(),
    );
  }

  private confirm(): void {
    this.toasts.openSuccessToaster('strategy_share_copied', '');
  }
  /** Browsers may keep the clipboard to themselves. */
  private refuse(): void {
    this.toasts.openErrorToaster('strategy_share_refused');
  }
}
