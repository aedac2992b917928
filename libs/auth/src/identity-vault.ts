import { InjectionToken } from '@angular/core';

export const VaultType = { InMemory: 'InMemory', SecureStorage: 'SecureStorage', DeviceSecurity: 'DeviceSecurity' } as const;
export type VaultType = (typeof VaultType)[keyof typeof VaultType];

export interface VaultConfiguration {
  key: string;
  type: VaultType;
  /** "Both": biometrics, or the system passcode in their place. */
  deviceSecurityType: 'None' | 'Both';
}

export const INVALIDATED_CREDENTIALS = 'InvalidatedCredentials';

/** The device's biometrics have changed since the vault was closed with them. */
export const isInvalidatedCredentialsError = (value: unknown): boolean =>
  (value as { code?: unknown } | null | undefined)?.code === INVALIDATED_CREDENTIALS;

/** A safe on the phone that keeps values under a key, open or locked. */
export interface IdentityVault {
  readonly configuration: VaultConfiguration;
  initialize(configuration: VaultConfiguration): Promise<void>;
  updateConfiguration(configuration: VaultConfiguration): Promise<void>;
  clear(): Promise<void>;
  isEmpty(): Promise<boolean>;
  isLocked(): Promise<boolean>;
  lock(): Promise<void>;
  /** Makes the system ask for biometrics or the passcode. */
  unlock(): Promise<void>;
  getValue(key: string): Promise<unknown>;
  setValue(key: string, value: unknown): Promise<void>;
  onError(report: (error: unknown) => void): void;
  onLock(report: () => void): void;
  onUnlock(report: () => void): void;
}

/** Keeps its values until the process ends and never locks: the variant for browsers and for phones without a native vault. */
export class MemoryVault implements IdentityVault {
  configuration: VaultConfiguration = { key: '', type: VaultType.InMemory, deviceSecurityType: 'None' };
  protected readonly values = new Map<string, unknown>();

  async initialize(configuration: VaultConfiguration): Promise<void> {
    this.configuration = configuration;
  }
  async updateConfiguration(configuration: VaultConfiguration): Promise<void> {
    this.configuration = configuration;
  }
  async clear(): Promise<void> {
    this.values.clear();
  }
  async isEmpty(): Promise<boolean> {
    return !this.values.size;
  }
  async isLocked(): Promise<boolean> {
    return false;
  }
  async lock(): Promise<void> {}
  async unlock(): Promise<void> {}
  async getValue(key: string): Promise<unknown> {
    return this.values.get(key) ?? null;
  }
  async setValue(key: string, value: unknown): Promise<void> {
    this.values.set(key, value);
  }
  onError(): void {}
  onLock(): void {}
  onUnlock(): void {}
}

export const IDENTITY_VAULT = new InjectionToken<IdentityVault>('IdentityVault', {
  providedIn: 'root',
  factory: () => new MemoryVault(),
});
