import { Component, computed, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonNav } from '@ionic/angular/ion-nav';
import { TranslocoPipe } from '@jsverse/transloco';
import { AuthStore } from '@members-area/auth';
import { BadgeComponent, type BadgeTone } from '@wv/design-system/badge';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import { UserStore, type ValidationStatus } from '@wv/domains/shared/user';
import { injectClientName } from '../client-name';
import { AvatarComponent } from './avatar';
import { SettingsPage } from './settings.page';

const VERIFICATION: Record<ValidationStatus, { text: string; tone: BadgeTone }> = {
  Started: { text: 'doc_validation_pending', tone: 'warning' },
  NotStarted: { text: 'profileNav_label_unverified', tone: 'quiet' },
  WaitingForClarification: { text: 'doc_validation_clarificationNeeded', tone: 'warning' },
  Validated: { text: 'profileNav_label_verified', tone: 'good' },
  Rejected: { text: 'doc_validation_Rejected', tone: 'bad' },
};

/** Who is signed in, and what belongs to them. */
@Component({
  selector: 'app-profile',
  imports: [
    AvatarComponent,
    BadgeComponent,
    ButtonComponent,
    IconComponent,
    IonContent,
    IonHeader,
    SidebarHeaderComponent,
    TranslocoPipe,
  ],
  templateUrl: './profile.page.html',
  styleUrl: './profile.page.css',
})
export class ProfilePage {
  protected readonly user = inject(UserStore);
  protected readonly name = injectClientName();
  protected readonly auth = inject(AuthStore);
  protected readonly verification = computed(() => {
    const status = this.user.validationState()?.status;
    return status && VERIFICATION[status];
  });
  private readonly nav = inject(IonNav);

  protected openSettings(): void {
    void this.nav.push(SettingsPage);
  }
}
