import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

export const ProfileAvatarSource = { CAMERA: 'camera', GALLERY: 'gallery' } as const;
export type ProfileAvatarSource = (typeof ProfileAvatarSource)[keyof typeof ProfileAvatarSource];

/** Where a new picture comes from. The caller closes it. */
@Component({
  selector: 'app-profile-avatar-menu',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    @for (source of sources; track source.name) {
      <button wvIonButton type="button" size="48" buttonHierarchy="linkLeftAlign" (click)="selectSource()(source.name)">
        <wv-ion-icon slot="start" [name]="source.icon" />{{ source.text | transloco }}
      </button>
    }
  `,
  styles: `
    :host {
      display: grid;
      padding: var(--spacing-3xl) var(--spacing-xl) calc(var(--spacing-xl) + var(--ion-safe-area-bottom, 0px));
    }
    button {
      --icon-size: 20px;
      min-block-size: 48px;
      font: 400 var(--type-md);
    }
  `,
})
export class ProfileAvatarMenuComponent {
  readonly selectSource = input.required<(source: ProfileAvatarSource) => void>();
  protected readonly sources = [
    { name: ProfileAvatarSource.CAMERA, icon: 'camera', text: 'community_general_camera' },
    { name: ProfileAvatarSource.GALLERY, icon: 'user-square', text: 'community_general_image_gallery' },
  ] as const;
}
