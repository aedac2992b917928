import { InjectionToken } from '@angular/core';
import { getNativePlugin } from '@wv/core/util';
import { firstValueFrom, from, timeout } from 'rxjs';

/** In ms: a vault that works answers at once, unless the phone has to ask its owner. */
const LONGEST = { answer: 5000, recognition: 60_000 };

export const VaultType = { InMemory: 'InMemory', SecureStorage: 'SecureStorage', DeviceSecurity: 'DeviceSecurity' } as const;
export type VaultType = (typeof VaultType)[keyof typeof VaultType];

export interface VaultConfiguration {
  key: string;
  type: VaultType;
  /** "Both": biometrics, or the system passcode in their place. */
  deviceSecurityType: 'None' | 'Both';
}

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

const NOTHING_PROTECTED: VaultConfiguration = { key: '', type: VaultType.InMemory, deviceSecurityType: 'None' };

/**
 * Keeps its values until the page is left, and protects nothing, whatever it is asked for: the variant for browsers, and for phones
 * whose own vault is missing or fails.
 */
export class MemoryVault implements IdentityVault {
  configuration = NOTHING_PROTECTED;
  protected readonly values = new Map<string, unknown>();

  async initialize(_?: VaultConfiguration): Promise<void> {}
  async updateConfiguration(_?: VaultConfiguration): Promise<void> {}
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

/** The plugin "IdentityVault" of a phone project. What it keeps outlives the page, and in a protected vault the process. */
export interface NativeVault {
  /** Leaves what the vault holds from before. */
  initialize(configuration: VaultConfiguration): Promise<void>;
  updateConfiguration(configuration: VaultConfiguration): Promise<void>;
  clear(): Promise<void>;
  isEmpty(): Promise<{ value: boolean }>;
  isLocked(): Promise<{ value: boolean }>;
  lock(): Promise<void>;
  unlock(): Promise<void>;
  getValue(entry: { key: string }): Promise<{ value?: unknown }>;
  setValue(entry: { key: string; value: unknown }): Promise<void>;
  addListener(event: 'error' | 'lock' | 'unlock', report: (error: unknown) => void): unknown;
}

const inTime = <Answer>(answer: Promise<Answer>, longest = LONGEST.answer): Promise<Answer> =>
  firstValueFrom(from(answer).pipe(timeout(longest)));

/** Speaks to the phone's own vault. Where that is silent, a call fails with a `TimeoutError`. */
class PhoneVault implements IdentityVault {
  configuration = NOTHING_PROTECTED;
  readonly clear = () => inTime(this.native.clear());
  readonly lock = () => inTime(this.native.lock());
  readonly unlock = () => inTime(this.native.unlock(), LONGEST.recognition);

  constructor(private readonly native: NativeVault) {}

  async initialize(configuration: VaultConfiguration): Promise<void> {
    await inTime(this.native.initialize(configuration));
    this.configuration = configuration;
  }
  async updateConfiguration(configuration: VaultConfiguration): Promise<void> {
    await inTime(this.native.updateConfiguration(configuration), LONGEST.recognition);
    this.configuration = configuration;
  }
  async isEmpty(): Promise<boolean> {
    return (await inTime(this.native.isEmpty())).value;
  }
  async isLocked(): Promise<boolean> {
    return (await inTime(this.native.isLocked())).value;
  }
  async getValue(key: string): Promise<unknown> {
    return (await inTime(this.native.getValue({ key }), LONGEST.recognition)).value ?? null;
  }
  setValue(key: string, value: unknown): Promise<void> {
    return inTime(this.native.setValue({ key, value }), LONGEST.recognition);
  }
  onError(report: (error: unknown) => void): void {
    this.native.addListener('error', report);
  }
  onLock(report: () => void): void {
    this.native.addListener('lock', report);
  }
  onUnlock(report: () => void): void {
    this.native.addListener('unlock', report);
  }
}

export const IDENTITY_VAULT = new InjectionToken<IdentityVault>('IdentityVault', {
  providedIn: 'root',
  factory: () => {
    const native = getNativePlugin<NativeVault>('IdentityVault');
    return native ? new PhoneVault(native) : new MemoryVault();
  },
});
