import { InjectionToken } from '@angular/core';
import { getNativePlugin } from '@wv/core/util';

export interface SystemDialog {
  title: string;
  message: string;
  okButtonTitle: string;
  cancelButtonTitle: string;
}

/** What the phone says about its protection, and the questions it asks. */
export interface DeviceSecurity {
  isSystemPasscodeSet(): Promise<boolean>;
  /** Whether the phone could recognise its owner at all. */
  isBiometricsSupported(): Promise<boolean>;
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
  isBiometricsSupported: async () => false,
  isBiometricsEnabled: async () => false,
  getBiometricPermission: async () => 'denied',
  showBiometricPrompt: () => Promise.reject(new Error('This device has no biometrics')),
  confirm: async () => false,
  openSettings: async () => undefined,
};

/** The plugin "DeviceSecurity" of a phone project. */
export interface NativeSecurity {
  isSystemPasscodeSet(): Promise<{ value: boolean }>;
  isBiometricsSupported(): Promise<{ value: boolean }>;
  isBiometricsEnabled(): Promise<{ value: boolean }>;
  getBiometricPermission(): Promise<{ value: 'granted' | 'denied' | 'prompt' }>;
  showBiometricPrompt(texts: { androidPromptTitle: string; iosReason: string }): Promise<void>;
  confirm(dialog: SystemDialog): Promise<{ value: boolean }>;
  openSettings(options: { page: 'security' | 'application' | 'general' }): Promise<void>;
}

const phoneSecurity = (native: NativeSecurity): DeviceSecurity => ({
  isSystemPasscodeSet: async () => (await native.isSystemPasscodeSet()).value,
  isBiometricsSupported: async () => (await native.isBiometricsSupported()).value,
  isBiometricsEnabled: async () => (await native.isBiometricsEnabled()).value,
  getBiometricPermission: async () => (await native.getBiometricPermission()).value,
  showBiometricPrompt: (texts) => native.showBiometricPrompt(texts),
  confirm: async (dialog) => (await native.confirm(dialog)).value,
  openSettings: (page) => native.openSettings({ page }),
});

export const DEVICE_SECURITY = new InjectionToken<DeviceSecurity>('DeviceSecurity', {
  providedIn: 'root',
  factory: () => {
    const native = getNativePlugin<NativeSecurity>('DeviceSecurity');
    return native ? phoneSecurity(native) : browserSecurity;
  },
});
