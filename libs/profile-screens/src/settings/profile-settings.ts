import { Component, computed, inject, linkedSignal } from '@angular/core';
import { rxResource } from '@angular/core/rxjs-interop';
import { PageMenuComponent, type PageMenuEntry } from '@wv/account-forms';
import { PANEL_PATHS } from '@wv/core/config';
import { BrandFeature, IslamicStatus } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { ExtendedProfileStore, UserStore, ValidationStatus } from '@wv/domains/shared/user';
import { CommunityProfileApiService } from '../community/community-profile-api.service';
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
  private readonly user = inject(UserStore);
  private readonly community = inject(CommunityProfileApiService);
  private readonly hasCommunity = inject(BrandConfigService).isFeatureEnabled(BrandFeature.EditSocialProfile);
  /** Only members of the community have one. */
  private readonly communityProfile = rxResource({
    params: () => (this.hasCommunity ? (this.user.profileId() ?? undefined) : undefined),
    stream: ({ params: id }) => this.community.getUserProfile(id),
  });
  /** As first known: an entry that comes or goes later would move the others from under the client's finger. */
  private readonly isRejected = linkedSignal<ValidationStatus | undefined, boolean | undefined>({
    source: computed(() => this.user.validationState()?.status),
    computation: (status, known) => known?.value ?? (status && status === ValidationStatus.Rejected),
  });

  protected readonly entries = computed(() => {
    const entries: PageMenuEntry[] = [
      {
        text: 'profileNav_settings_profile_personalInfo',
        icon: 'user-square',
        page: () => import('../personal-information/personal-information.page').then((page) => page.PersonalInformationPage),
      },
      ...this.communityEntry(),
      ...(this.isRejected()
        ? []
        : [{ text: 'profileNav_settings_profile_documents', icon: 'sticker-square', page: PANEL_PATHS.documents }]),
      {
        text: 'profileNav_settings_profile_security',
        icon: 'lock-03',
        page: () => import('../security/security.page').then((page) => page.SecurityPage),
      },
      { text: 'profileNav_settings_personalIfo_legalDoc', icon: 'shield-tick', page: PANEL_PATHS.legalTerms },
    ];
    if (MAY_ASK_FOR_SWAP_FREE.includes(this.profiles.profile()?.islamicStatus)) {
      entries.push({
        text: swapFreeTexts(this.user.brandName()).name,
        icon: 'swaps',
        page: () => import('../swap-free/islamic-account.page').then((page) => page.IslamicAccountPage),
      });
    }
    return entries;
  });

  constructor() {
    this.profiles.load();
  }

  private communityEntry(): PageMenuEntry[] {
    const isAwaited = this.communityProfile.isLoading();
    if (!isAwaited && !(this.communityProfile.hasValue() && this.communityProfile.value().id)) return [];
    const page = PANEL_PATHS.communityProfile;
    return [{ text: 'community_profile_option_edit', icon: 'user-square', page, isAwaited }];
  }
}
