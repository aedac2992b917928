import { Component, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { copyImageToClipboard } from '@wv/social-trading/core/shell';
import { SanitizeUrlPipe } from '../figures';
import { PersonComponent } from '../people';
import type { SharedStrategy } from './qr-code.service';

/** A strategy's QR code and link, to be copied. */
@Component({
  selector: 'common-share-strategy-dialog',
  imports: [
    ButtonComponent,
    IconComponent,
    ModalComponent,
    ModalHeaderDirective,
    PersonComponent,
    SanitizeUrlPipe,
    TranslocoPipe,
  ],
  template: `
    <wv-ion-modal>
      <h2 wvIonModalHeader>{{ 'strategy_share' | transloco }}</h2>
      <img #image [alt]="copyPath() || 'QR CODE'" [src]="qrCode() | sanitizeURL" (load)="loaded()" />
      @if (user()?.handle; as handle) {
        <st-person
          [avatar]="user()?.avatar"
          [country]="user()?.country"
          [initialsFrom]="user()?.name ?? ''"
          [line]="name() && '@' + handle"
          [name]="name() || '@' + handle"
        />
      }
      <button
        wvIonButton
        type="button"
        buttonHierarchy="borderLeftAlign"
        size="48"
        [disabled]="!isLoaded()"
        (click)="copyImgToClipboard(image)"
      >
        {{ 'common.copyQrCode' | transloco }}<wv-ion-icon slot="end" name="copy" />
      </button>
      <button wvIonButton type="button" buttonHierarchy="borderLeftAlign" size="48" (click)="copyToClipboard()">
        <span dir="ltr">{{ copyPath() }}</span><wv-ion-icon slot="end" name="copy" />
      </button>
    </wv-ion-modal>
  `,
  styles: `
    img {
      inline-size: min(100%, 280px);
      margin: 0 auto;
      border: 1px solid var(--borders-200);
      border-radius: var(--radius-2xl);
      image-rendering: pixelated;
    }
    st-person {
      margin-block: var(--spacing-xl) var(--spacing-md);
      color: var(--text-1000);
    }
    button {
      inline-size: 100%;
      margin-block-start: var(--spacing-md);
    }
    span {
      display: block;
      overflow: hidden;
      text-overflow: ellipsis;
    }
  `,
})
export class ShareStrategyDialog {
  readonly handle = input.required<string>();
  /** Of the strategy. */
  readonly name = input('');
  readonly user = input<SharedStrategy['user']>();
  readonly qrCode = input.required<string>();
  readonly copyPath = input('');

  protected readonly isLoaded = signal(false);
  private readonly toasts = inject(NotificationController);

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
    this.toasts.success({ text: 'strategy_share_copied' });
  }
  /** Browsers may keep the clipboard to themselves. */
  private refuse(): void {
    this.toasts.error({ text: 'strategy_share_refused' });
  }
}
