import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MfaApiService, MfaMethodTypes } from '@members-area/data-access-account-management';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { BrandBuild } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { MFA_METHODS } from './mfa-methods';
import { MfaWrapperComponent } from './mfa-wrapper';

/** Setting up a second factor begins here, with what it will be like. */
@Component({
  selector: 'app-mfa-work-start',
  imports: [ButtonComponent, IconComponent, MfaWrapperComponent, PanelPageDirective, TranslocoPipe],
  template: `
    <app-mfa-wrapper [progress]="isApplication ? 25 : 50">
      <h1>{{ 'logIn_autoLogIn_mfa_howMFAWorks' | transloco }}</h1>
      @if (isRegional) {
        <p>{{ 'zidu_logIn_autoLogIn_anAuthenticationApp' | transloco }}</p>
      }
      <ol>
        @for (row of rows; track row.text) {
          <li><wv-ion-icon [name]="row.icon" [size]="20" />{{ row.text | transloco }}</li>
        }
      </ol>
      <div class="main-action">
        <button wvIonButton type="button" size="56" [wvPanelPage]="next">
          {{ 'logIn_autoLogIn_mfa_getStarted' | transloco }}
        </button>
      </div>
    </app-mfa-wrapper>
  `,
  styleUrl: './mfa-step.css',
})
export class MfaWorkStartPage {
  private readonly method = inject(MfaApiService).selectedMfaMethod();
  protected readonly isApplication = this.method === MfaMethodTypes.APPLICATION;
  protected readonly isRegional = inject(BrandConfigService).getBuildType() === BrandBuild.ZIDU;
  protected readonly rows = [
    { icon: 'passcode', text: 'logIn_autoLogIn_mfa_whenYouLogInYou' },
    {
      icon: this.method === MfaMethodTypes.SMS ? 'phone-step' : 'passcode-lock',
      text: MFA_METHODS[this.method].explanation,
    },
    { icon: 'shield-tick', text: 'logIn_autoLogIn_mfa_byEnteringThe' },
  ];
  protected readonly next = this.isApplication
    ? () => import('./authenticator.page').then((page) => page.AuthenticatorPage)
    : () => import('./auth-verify.page').then((page) => page.AuthVerifyPage);
}
