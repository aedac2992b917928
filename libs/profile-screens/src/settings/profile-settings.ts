import { Component, computed, inject } from '@angular/core';
import { PageMenuComponent, type PageMenuEntry } from '@wv/account-forms';
import { PANEL_PATHS } from '@wv/core/config';
import { IslamicStatus } from '@wv/domains/shared/config';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import { swapFreeTexts } from '../swap-free/swap-free-texts';

const MAY_ASK_FOR_SWAP_FREE: readonly (IslamicStatus | undefined)[] = [IslamicStatus.Eligible, IslamicStatus.UnderProgress];

/** The ways to what belongs to the client rather than to the device. */
@Component({
  selector: 'app-profile-settings',
  imports: [PageMenuComponent],
  template: '<app-page-menu [entries]="entries()" />',
})
export class ProfileSettingsComponent {
  private readonly profiles = inject(ExtendedProfileStore);
  private readonly brand = inject(UserStore).brandName;

  protected readonly entries = computed(() => {
    const entries: PageMenuEntry[] = [
      {
        text: 'profileNav_settings_profile_personalInfo',
        icon: 'user-square',
        page: () => import('../personal-information/personal-information.page').then((page) => page.PersonalInformationPage),
      },
      {
        text: 'profileNav_settings_profile_security',
        icon: 'lock-03',
        page: () => import('../security/security.page').then((page) => page.SecurityPage),
      },
      { text: 'profileNav_settings_profile_documents', icon: 'file-06', page: PANEL_PATHS.documents },
      {
        text: 'profileNav_settings_profile_notifications',
        icon: 'notifications-normal',
        page: PANEL_PATHS.notificationsSettings,
      },
      { text: 'profileNav_settings_personalIfo_legalDoc', icon: 'shield-tick', page: PANEL_PATHS.legalTerms },
    ];
    if (MAY_ASK_FOR_SWAP_FREE.includes(this.profiles.profile()?.islamicStatus)) {
      entries.push({
        text: swapFreeTexts(this.brand()).name,
        icon: 'swaps',
        page: () => import('../swap-free/islamic-account.page').then((page) => page.IslamicAccountPage),
      });
    }
    return entries;
  });

  constructor() {
    this.profiles.loadData();
  }
}
