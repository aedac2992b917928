import { settings } from '@wv/core/config';
import { getNativePlugin, isPhoneShell, loadScript } from '@wv/core/util';
import { describeBrowser } from './browser-device';
import type { PopupMessage } from './popup-queue';

export interface MarketingRecord {
  name: string;
  amount?: number;
  fields: Record<string, unknown>;
}

/** What the marketing service offers, by the same names in its script and in the phone's plugin. */
export interface MarketingKit {
  login(client: Record<string, string>): Promise<unknown>;
  logout(): Promise<unknown>;
  pageEnter(page: MarketingRecord): Promise<unknown>;
  pageLeave(page: MarketingRecord): Promise<unknown>;
  emitEvent(event: MarketingRecord): Promise<unknown>;
  /** Shows a push message of its own, and passes over any other. */
  processPushPayload(payload: Record<string, unknown>): Promise<unknown>;
  reportPopup(report: Record<string, unknown>): Promise<unknown>;
  /** `shouldOpen` is asked about each popup, and returns whether the service shows it by itself. */
  setPopupDelegate(delegate: { shouldOpen(message: PopupMessage): boolean }): void;
}

export async function loadMarketingKit(): Promise<MarketingKit | undefined> {
  if (isPhoneShell()) return getNativePlugin<MarketingKit>('Solitics');
  if (settings.marketingScript) await loadScript(settings.marketingScript);
  return (globalThis as { Solitics?: MarketingKit }).Solitics;
}

interface NativeApp {
  getInfo(): Promise<{ version: string }>;
}
interface NativeDevice {
  getInfo(): Promise<{ operatingSystem: string; osVersion: string; model: string; webViewVersion: string }>;
}

/** What runs the application. */
export async function describeDevice(build: string | null): Promise<Record<string, unknown>> {
  const [app, device] = await Promise.all([
    getNativePlugin<NativeApp>('App')?.getInfo(),
    getNativePlugin<NativeDevice>('Device')?.getInfo(),
  ]);
  const { operatingSystem, osVersion, model, webViewVersion } = device ?? {};
  return {
    app_version: app?.version ?? build,
    ...(device ? { os: `${operatingSystem} ${osVersion}`, model, webViewVersion } : describeBrowser()),
  };
}
