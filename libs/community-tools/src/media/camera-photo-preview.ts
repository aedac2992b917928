import { Component, inject, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { NavigationModalService } from '../modals/navigation-modal.service';
import { type MediaItem, dataUrlToFile } from './media-item';

/** The photo that was just taken: to accept, or to take again. */
@Component({
  selector: 'app-camera-photo-preview',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <img [src]="imageUrl()" [alt]="'community_camera_photo' | transloco" />
    <div class="bar">
      <button type="button" [attr.aria-label]="'community_camera_back' | transloco" (click)="navigation.goBack()">
        <wv-ion-icon name="arrow-left" />
      </button>
      <button type="button" class="close" [attr.aria-label]="'community_camera_close' | transloco" (click)="navigation.close()">
        <wv-ion-icon name="x-close" />
      </button>
    </div>
    <div class="choice">
      <button type="button" [attr.aria-label]="'community_camera_discard' | transloco" (click)="navigation.goBack()">
        <wv-ion-icon name="x-close" [size]="32" />
      </button>
      <button type="button" [attr.aria-label]="'community_camera_accept' | transloco" (click)="accept()">
        <wv-ion-icon name="check" [size]="32" />
      </button>
    </div>
  `,
  styleUrl: './camera-screen.css',
})
export class CameraPhotoPreviewComponent {
  /** As a data address. */
  readonly imageUrl = input.required<string>();
  protected readonly navigation = inject(NavigationModalService);

  protected async accept(): Promise<void> {
    const { file, mediaSrc } = dataUrlToFile(this.imageUrl());
    URL.revokeObjectURL(mediaSrc);
    await this.navigation.close({ file, mediaSrc: this.imageUrl() } satisfies MediaItem, 'confirmation');
  }
}
