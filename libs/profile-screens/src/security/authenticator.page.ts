import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PageMenuComponent } from '@wv/account-forms';
import { getPlatform } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { MfaWrapperComponent } from './mfa-wrapper';

const APPS = [
  {
    name: 'Google Authenticator',
    icon: 'google-app',
    ios: 'id388497605',
    android: 'com.google.android.apps.authenticator2',
  },
  {
    name: 'Microsoft Authenticator',
    icon: 'microsoft-app',
    ios: 'id983156458',
    android: 'com.azure.authenticator',
  },
  { name: 'Twilio Authy', icon: 'twillio-app', ios: 'id494168017', android: 'com.authy.authy' },
];

/** Where to get an authenticator app, for clients who have none. */
@Component({
  selector: 'app-authenticator',
  imports: [ButtonComponent, MfaWrapperComponent, PageMenuComponent, PanelPageDirective, TranslocoPipe],
  template: `
    <app-mfa-wrapper [progress]="50">
      <h1>{{ 'logIn_autoLogIn_mfa_authenticatorApp' | transloco }}</h1>
      <p>{{ 'logIn_autoLogIn_mfa_getYourSecurity' | transloco }} {{ 'logIn_autoLogIn_mfa_downloadOneOf' | transloco }}</p>
      <app-page-menu [entries]="apps" />
      <div class="main-action">
        <small>{{ 'logIn_autoLogIn_mfa_clickContinueAfter' | transloco }}</small>
        <button wvIonButton type="button" size="56" [wvPanelPage]="next">
          {{ 'logIn_autoLogIn_mfa_goOn' | transloco }}
        </button>
      </div>
    </app-mfa-wrapper>
  `,
  styleUrl: './mfa-step.css',
  styles: `
    small {
      margin-block-end: var(--spacing-lg);
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
  `,
})
export class AuthenticatorPage {
  protected readonly apps = APPS.map(({ name, icon, ios, android }) => ({
    name,
    icon,
    href:
      getPlatform() === 'ios' ? `https://apps.apple.com/app/${ios}` : `https://play.google.com/store/apps/details?id=${android}`,
  }));
  protected readonly next = () => import('./qr-code.page').then((page) => page.QrCodePage);
}
