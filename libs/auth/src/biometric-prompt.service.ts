import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { getPlatform } from '@wv/core/util';
import { DEVICE_SECURITY } from './device-security';

/** Asks the phone to recognise its user, or for the settings that this takes. */
@Service()
export class BiometricPrompt {
  private readonly device = inject(DEVICE_SECURITY);
  private readonly texts = inject(TranslocoService);

  async recognise(): Promise<boolean> {
    if (!(await this.device.isBiometricsEnabled()) || (await this.device.getBiometricPermission()) === 'denied') {
      await this.offerSettings();
      return false;
    }
    const reason = this.texts.translate('appBiometrics_signIntoYourAccount');
    return this.device.showBiometricPrompt({ androidPromptTitle: reason, iosReason: reason }).then(
      () => true,
      () => false,
    );
  }

  async offerSettings(): Promise<void> {
    const isEnabled = await this.device.isBiometricsEnabled();
    const isIos = getPlatform() === 'ios';
    const isWanted = await this.device.confirm({
      title: this.texts.translate('appBiometrics_enableBiometrics'),
      message: this.texts.translate('appBiometrics_enableBiometrics_desc'),
      okButtonTitle: this.texts.translate('appBiometrics_goToSettings'),
      cancelButtonTitle: isIos ? this.texts.translate('appBiometrics_goBack') : '',
    });
    if (!isWanted) return;
    await this.device.openSettings(!isIos ? 'security' : isEnabled ? 'application' : 'general');
  }
}
