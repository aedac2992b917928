import { Component, computed, inject } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { PageMenuComponent } from '@wv/account-forms';
import { ltrIsolate } from '@wv/core/util';
import { BadgeComponent } from '@wv/design-system/badge';
import { DATE_FORMAT } from '@wv/design-system/dates';
import { InputComponent } from '@wv/design-system/text-input';
import { PhoneVerificationStatus } from '@wv/domains/shared/config';
import { AvatarComponent } from '@wv/domains/shared/ui';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';
import { ExtendedProfileStore } from '@wv/domains/shared/user';
import { format, parseISO } from 'date-fns';
import { SUPPORT_ENTRY } from '../support/support-entry';

const fixed = (value: string | null | undefined) => new FormControl({ value: value ?? '', disabled: true });

/** Who the client is, as the broker has verified it. */
@Component({
  selector: 'app-personal-details',
  imports: [
    ...PANEL_PARTS,
    AvatarComponent,
    BadgeComponent,
    InputComponent,
    PageMenuComponent,
    ReactiveFormsModule,
    TranslocoPipe,
  ],
  templateUrl: './personal-details.page.html',
  styleUrls: ['../settings/menu-page.css', './personal-details.page.css'],
})
export class PersonalDetailsPage {
  private readonly profiles = inject(ExtendedProfileStore);
  private readonly phone = computed(() => this.profiles.profile()?.personalInfo?.phone);
  private readonly phoneNumber = computed(() => {
    const number = this.phone()?.phoneNumber;
    return number && ltrIsolate(number);
  });

  protected readonly help = [SUPPORT_ENTRY];

  protected readonly groups = computed(() => {
    const profile = this.profiles.profile();
    const { name, dateOfBirth, address } = profile?.personalInfo ?? {};
    const names = [name?.firstName, name?.middleName, name?.lastName].join(' ').replace(/\s+/g, ' ').trim();
    return [
      {
        title: 'profileNav_settings_profile_personalInfo',
        fields: [
          { label: 'personal_info_full_name', control: fixed(names) },
          { label: 'personal_info_dateOfBirth', control: fixed(dateOfBirth && format(parseISO(dateOfBirth), DATE_FORMAT)) },
          { label: 'personal_info_address', control: fixed(address?.full) },
          { label: 'personal_info_country', control: fixed(profile?.countryName) },
        ],
      },
      {
        title: 'personal_info_contactInformation',
        fields: [
          { label: 'personal_info_email', control: fixed(profile?.email) },
          { label: 'personal_info_phoneNumber', control: fixed(this.phoneNumber()), isVerified: this.isPhoneVerified() },
        ],
      },
    ];
  });

  constructor() {
    this.profiles.load();
  }

  private isPhoneVerified(): boolean {
    const phone = this.phone();
    return !!phone?.phoneNumber && phone.verificationStatus === PhoneVerificationStatus.Verified;
  }
}
