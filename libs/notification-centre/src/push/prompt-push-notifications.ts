import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { ModalHeaderDirective } from '@wv/design-system/modal';

/** Says what push messages are good for, before the system asks for permission: it asks only once. */
@Component({
  selector: 'auth-prompt-push-notifications',
  imports: [ButtonComponent, IconComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-icon name="push-notifications" [size]="80" />
    <h2 wvIonModalHeader>{{ 'registration_profile_dontMiss' | transloco }}</h2>
    <p>{{ 'registration_profile_enablePush' | transloco }}</p>
    <button wvIonButton type="button" size="56" (click)="dialogs.close(undefined, 'continue')">
      {{ 'registration_profile_enable' | transloco }}
    </button>
    <button wvIonButton type="button" size="56" buttonHierarchy="linkColor" (click)="dialogs.close(undefined, 'later')">
      {{ 'registration_profile_maybeLater' | transloco }}
    </button>
  `,
  styleUrl: '../centred-dialog.css',
  host: { class: 'wv-ion-modal' },
})
export class PromptPushNotificationsComponent {
  protected readonly dialogs = inject(DialogService);
}
