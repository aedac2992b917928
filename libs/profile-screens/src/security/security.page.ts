import { Component, computed, inject, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { DEVICE_SECURITY } from '@members-area/auth';
import { PageMenuComponent, type PageMenuEntry } from '@wv/account-forms';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService, FeatureFlagsService } from '@wv/domains/shared/data-access';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';

/** Everything that protects the client's account. */
@Component({
  selector: 'app-security',
  imports: [...PANEL_PARTS, PageMenuComponent, TranslocoPipe],
  template: `
    <ion-header>
      <wv-sidebar-header [title]="'profileNav_settings_profile_security' | transloco" />
    </ion-header>
    <ion-content>
      <h2>{{ 'profileNav_settings_profile_security_accountSecurity' | transloco }}</h2>
      <app-page-menu [entries]="entries()" />
    </ion-content>
  `,
  styleUrl: '../settings/menu-page.css',
})
export class SecurityPage {
  private readonly areDevicesShown = inject(FeatureFlagsService).isEnabled(
    HostFeatureFlag.EnableTrustedDevices,
    environment.featureFlags.enableTrustedDevices,
  );
  private readonly hasDevices = inject(BrandConfigService).isFeatureEnabled(BrandFeature.DeviceManagement);

  private readonly canRecognise = signal(false);

  protected readonly entries = computed(() => {
    const entries: PageMenuEntry[] = [
      {
        text: 'profileNav_settings_profile_security_changepass',
        icon: 'user-square',
        page: () => import('./change-password.page').then((page) => page.ChangePasswordPage),
      },
      {
        text: 'profileNav_settings_profile_security_changepass_mfa',
        icon: 'sticker-square',
        page: () => import('./two-factor-auth.page').then((page) => page.TwoFactorAuthPage),
      },
    ];
    if (this.canRecognise()) {
      entries.push({
        text: 'appBiometrics_biometricLogin',
        icon: 'face-id',
        page: () => import('./biometric-login.page').then((page) => page.BiometricLoginPage),
      });
    }
    if (this.hasDevices && this.areDevicesShown()) {
      entries.push({
        text: 'trust_devices_feature_devices',
        icon: 'phone',
        page: () => import('./trusted-devices.page').then((page) => page.TrustedDevicesPage),
      });
    }
    return entries;
  });

  constructor() {
    inject(DEVICE_SECURITY)
      .isBiometricsSupported()
      .then(this.canRecognise.set, () => undefined);
  }
}
