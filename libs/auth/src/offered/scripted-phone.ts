import type { Provider } from '@angular/core';
import { DEVICE_SECURITY, type DeviceSecurity, type SystemDialog } from '../device-security';
import { IDENTITY_VAULT, MemoryVault, type VaultConfiguration, VaultType } from '../identity-vault';

/** A phone for tests. Its fields say what the phone allows and what its owner does; it survives restarts of the application. */
export class ScriptedPhone extends MemoryVault implements DeviceSecurity {
  hasPasscode = true;
  hasBiometrics = true;
  permission: 'granted' | 'denied' | 'prompt' = 'granted';
  isOwnerRecognised = true;
  doesOwnerConfirm = true;
  /** So many of the next writes to the vault fail. */
  failingWrites = 0;
  readonly dialogs: SystemDialog[] = [];
  readonly openedSettings: string[] = [];

  private locked = false;
  private report: { lock?: () => void; unlock?: () => void } = {};

  provide(): Provider[] {
    return [
      { provide: IDENTITY_VAULT, useValue: this },
      { provide: DEVICE_SECURITY, useValue: this },
    ];
  }

  /** The application's process ends: only what the device protects is left, and it is locked. */
  restart(): void {
    this.report = {};
    if (this.configuration.type !== VaultType.DeviceSecurity) this.values.clear();
    this.locked = this.values.size > 0;
  }

  override async initialize(configuration: VaultConfiguration): Promise<void> {
    await this.updateConfiguration(configuration);
  }
  override async updateConfiguration(configuration: VaultConfiguration): Promise<void> {
    this.configuration = configuration;
  }
  override async isLocked(): Promise<boolean> {
    return this.locked;
  }
  override async lock(): Promise<void> {
    this.locked = true;
    this.report.lock?.();
  }
  override async unlock(): Promise<void> {
    if (!this.isOwnerRecognised) throw new Error('The owner was not recognised');
    this.locked = false;
    this.report.unlock?.();
  }
  override async getValue(key: string): Promise<unknown> {
    if (this.locked) throw new Error('The vault is locked');
    return super.getValue(key);
  }
  override async setValue(key: string, value: unknown): Promise<void> {
    if (this.failingWrites-- > 0) throw new Error('The vault takes nothing');
    await super.setValue(key, value);
  }
  override onLock(lock?: () => void): void {
    this.report = { ...this.report, lock };
  }
  override onUnlock(unlock?: () => void): void {
    this.report = { ...this.report, unlock };
  }

  async isSystemPasscodeSet(): Promise<boolean> {
    return this.hasPasscode;
  }
  async isBiometricsSupported(): Promise<boolean> {
    return true;
  }
  async isBiometricsEnabled(): Promise<boolean> {
    return this.hasBiometrics;
  }
  async getBiometricPermission() {
    return this.permission;
  }
  async showBiometricPrompt(): Promise<void> {
    if (!this.isOwnerRecognised) throw new Error('The owner was not recognised');
  }
  async confirm(dialog: SystemDialog): Promise<boolean> {
    this.dialogs.push(dialog);
    return this.doesOwnerConfirm;
  }
  async openSettings(page: string): Promise<void> {
    this.openedSettings.push(page);
  }
}
