import { Service, type Signal, computed, inject, signal } from '@angular/core';
import { environment } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { Preferences } from '@wv/core/util';
import { defer, firstValueFrom, timeout } from 'rxjs';
import * as z from 'zod/mini';
import type { FlagClient, FlagValues } from './flag-client';
import { OPEN_FLAG_CLIENT } from './open-flag-client';

const TAG = '[CORE][FeatureFlagsService]';
const OVERRIDES_KEY = 'feature-flags-overrides';
const LONGEST_WAIT_SECONDS = 5;

/**
 * The switches of the product: from the flag service, else with the default that the reader gives. Anyone who asks before
 * `init` keeps the default for good. Builds with debug screens can override single flags on the device.
 */
@Service()
export class FeatureFlagsService {
  private readonly openClient = inject(OPEN_FLAG_CLIENT);
  private readonly logger = inject(Logger);
  private client?: FlagClient;
  /** For whom the flags were asked last; a late answer for somebody else is dropped. */
  private asker?: object;
  private readonly remote = signal<FlagValues>({});
  private readonly overridden = signal<FlagValues>({});

  isFeatureEnabled = false;
  readonly allFlags = this.remote.asReadonly();
  readonly overrides = this.overridden.asReadonly();

  /** Takes 5 seconds at most, and never fails. */
  async init(clientSideId: string, enabled: boolean): Promise<void> {
    this.isFeatureEnabled = enabled;
    if (!enabled) return;
    try {
      const flags = await firstValueFrom(defer(() => this.connect(clientSideId)).pipe(timeout(LONGEST_WAIT_SECONDS * 1000)));
      if (environment.enableAppInfoModal) this.overridden.set(await readOverrides());
      this.remote.set(flags);
      this.logger.log(`${TAG} Feature flags initialized:`, {
        ldFlags: flags,
        ldContext: this.client?.getContext(),
        envFeatureFlags: environment.featureFlags,
      });
    } catch (error) {
      this.report(error);
    }
  }

  isEnabled<Value = boolean>(flag: string, fallback = false as Value): Signal<Value> {
    return this.answer(fallback, () => {
      const overrides = this.overridden();
      return environment.enableAppInfoModal && Object.hasOwn(overrides, flag) ? overrides[flag] : this.remote()[flag];
    });
  }

  /** The flag service's own value, whatever the device overrides. */
  getFlagValue<Value>(flag: string, fallback = undefined as Value): Signal<Value> {
    return this.answer(fallback, () => this.remote()[flag]);
  }

  /** Asks again, for a client with these traits. */
  async updateContext(kinds: Readonly<Record<string, unknown>>): Promise<void> {
    const newContext = { ...kinds, kind: 'multi' };
    this.logger.log(`${TAG} Updating LaunchDarkly context`, { newContext });
    if (!this.client) {
      this.logger.warn(`${TAG} Cannot update LaunchDarkly context - client not initialized`);
      return;
    }
    this.asker = newContext;
    try {
      const flags = await this.client.identify(newContext);
      if (this.asker !== newContext) return;
      this.remote.set(flags);
      this.logger.log(`${TAG} Feature flags updated`, { flags });
    } catch (error) {
      this.logger.error(`${TAG} Failed to identify context`, error);
    }
  }

  /** The flag service's request was lost on the way, which is the network's fault. */
  isDarklyLostConnectionError(error: unknown): boolean {
    const { message, stack } = Object(error) as Partial<Record<string, unknown>>;
    return (
      typeof message === 'string' &&
      typeof stack === 'string' &&
      message.includes('network error (Error)') &&
      stack.includes('LaunchDarklyFlagFetchError')
    );
  }

  /** Overrides a flag on this device; its remote value ends the override. */
  updateNonProdEnvFlag(flag: string, value: unknown): void {
    if (!environment.enableAppInfoModal) return;
    const { [flag]: _, ...others } = this.overridden();
    const overrides = value === this.remote()[flag] ? others : { ...others, [flag]: value };
    this.overridden.set(overrides);
    void Preferences.set(OVERRIDES_KEY, JSON.stringify(overrides));
  }

  async resetNonProdFeatureFlags(): Promise<void> {
    await Preferences.remove(OVERRIDES_KEY);
    this.overridden.set({});
  }

  private async connect(clientSideId: string): Promise<FlagValues> {
    const context = { kind: 'General', key: 'pwa-app', anonymous: false };
    this.client = await this.openClient(clientSideId, context, (error) => this.report(error));
    return this.client.waitForFlags(LONGEST_WAIT_SECONDS);
  }

  private answer<Value>(fallback: Value, read: () => unknown): Signal<Value> {
    return this.isFeatureEnabled ? computed(() => (read() ?? fallback) as Value) : signal(fallback).asReadonly();
  }

  private report(error: unknown): void {
    if (!this.isDarklyLostConnectionError(error)) this.logger.error(TAG, error);
  }
}

async function readOverrides(): Promise<FlagValues> {
  const stored = await Preferences.get(OVERRIDES_KEY);
  if (!stored) return {};
  try {
    return z.parse(z.record(z.string(), z.unknown()), JSON.parse(stored));
  } catch {
    await Preferences.remove(OVERRIDES_KEY);
    return {};
  }
}
