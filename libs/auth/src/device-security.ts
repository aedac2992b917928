import { InjectionToken } from '@angular/core';

export interface SystemDialog {
  title: string;
  message: string;
  okButtonTitle: string;
  cancelButtonTitle: string;
}

/** What the phone says about its protection, and the questions it asks. */
export interface DeviceSecurity {
  isSystemPasscodeSet(): Promise<boolean>;
  isBiometricsEnabled(): Promise<boolean>;
  getBiometricPermission(): Promise<'granted' | 'denied' | 'prompt'>;
  /** Fails when the user is not recognised or gives up. */
  showBiometricPrompt(texts: { androidPromptTitle: string; iosReason: string }): Promise<void>;
  confirm(dialog: SystemDialog): Promise<boolean>;
  openSettings(page: 'security' | 'application' | 'general'): Promise<void>;
}

/** A browser protects nothing for us: no passcode, no biometrics, no settings. */
const browserSecurity: DeviceSecurity = {
  isSystemPasscodeSet: async () => false,
  isBiometricsEnabled: async () => false,
  getBiometricPermission: async () => 'denied',
  showBiometricPrompt: () => Promise.reject(new Error('This device has no biometrics')),
  confirm: async () => false,
  openSettings: async () => undefined,
};

export const DEVICE_SECURITY = new InjectionToken<DeviceSecurity>('DeviceSecurity', {
  providedIn: 'root',
  factory: () => browserSecurity,
});
