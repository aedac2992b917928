import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ProfileSFormApiService, type SForm } from '@members-area/data-access-account-management';
import { PageMenuComponent, type PageMenuEntry } from '@wv/account-forms';
import { CrsStatus, MifirStatus, RegistrationStatus, W8BenStatus } from '@wv/domains/shared/config';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';
import { lastValueFrom } from 'rxjs';

const TO_BE_SIGNED: readonly (W8BenStatus | undefined)[] = [W8BenStatus.Eligible, W8BenStatus.IsRequired];

/** What the broker knows of the client, and what regulators and tax offices ask of them. */
@Component({
  selector: 'app-settings-menu',
  imports: [...PANEL_PARTS, ListStateComponent, PageMenuComponent, TranslocoPipe],
  providers: [ProfileSFormApiService],
  template: `
    <ion-header>
      <wv-sidebar-header [title]="'profileNav_settings_profile_personalInfo' | transloco" />
    </ion-header>
    <ion-content>
      @if (profiles.profile()) {
        <app-page-menu [entries]="entries()" />
      } @else {
        <wv-list-state empty="" failed="personal_info_failed" [phase]="profiles.phase()" (refresh)="profiles.load()" />
      }
    </ion-content>
  `,
  styleUrl: '../settings/menu-page.css',
})
export class PersonalInformationPage {
  protected readonly profiles = inject(ExtendedProfileStore);
  private readonly user = inject(UserStore);
  private readonly yearlyForms = inject(ProfileSFormApiService);

  private readonly mayFillTaxForm = computed(
    () =>
      this.profiles.profile()?.crsStatus === CrsStatus.Eligible &&
      this.user.registrationStatus() === RegistrationStatus.Completed &&
      !!this.user.realAccounts()?.length,
  );
  private readonly maySignW8Ben = computed(() => TO_BE_SIGNED.includes(this.profiles.profile()?.w8BenStatus));

  protected readonly entries = computed(() => {
    const profile = this.profiles.profile();
    const entries: (PageMenuEntry | false)[] = [
      {
        text: 'profileNav_settings_personalIfo_personalDetails',
        icon: 'user-square',
        page: () => import('./personal-details.page').then((page) => page.PersonalDetailsPage),
      },
      this.mayFillTaxForm() && {
        text: 'profileNav_settings_personalIfo_tax',
        icon: 'wallet-05',
        page: () => import('./tax-information.page').then((page) => page.TaxInformationPage),
      },
      profile?.registrationStatus === RegistrationStatus.Completed && {
        text: 'profileNav_settings_personalIfo_financInfo',
        icon: 'line-chart-up-03',
        page: () => import('../financial-information/financial-information.page').then((page) => page.FinancialInformationPage),
      },
      this.maySignW8Ben() && {
        name: 'W-8BEN',
        icon: 'file-05',
        page: () => import('../w8ben/w8ben-form.page').then((page) => page.W8benFormPage),
      },
      ...(profile?.personalInfo?.forms_1042S ?? []).map((form) => this.toEntry(form)),
      profile?.mifirStatus === MifirStatus.Eligible && {
        text: 'mifid_nationalityInformation',
        icon: 'passport',
        page: () => import('./nationality.page').then((page) => page.NationalityPage),
      },
    ];
    return entries.filter((entry) => !!entry);
  });

  /** Also when the client comes back from a page behind this one, where the W-8BEN may have been signed. */
  ionViewWillEnter(): void {
    if (this.maySignW8Ben()) this.profiles.reload();
    else this.profiles.load();
  }

  private toEntry(form: SForm): PageMenuEntry {
    return {
      text: 'financialinfo_1042SForm',
      name: [form.year, form.tax_percent].filter(Boolean).join('_'),
      icon: 'file-06',
      fileName: '',
      open: () => lastValueFrom(this.yearlyForms.downloadSForm(form), { defaultValue: undefined }),
    };
  }
}
