import { StorageKeys } from '@wv/social-trading/core/gateway';

/** What the phone application around this page can be asked to show: the Android method, and the iOS message handler. */
const CALLS = {
  createInvestorAccount: ['createInvestorAccountClicked', 'createInvestorAccountClicked'],
  validateUser: ['validateUserClicked', 'validateUserClickHandler'],
  openRealAccount: ['openRealAccountClicked', 'openRealAccountClickHandler'],
} as const;

interface PhonePage {
  Android?: Record<string, (() => void) | undefined>;
  webkit?: { messageHandlers?: Record<string, { postMessage(record: object): void } | undefined> };
}

/** "android", "ios" or "other", as the phone application has written it. */
export const storedDevice = (): string | null => localStorage.getItem(StorageKeys.MOBILE_APP);

/** Calls the phone application. Returns false when there is none, so that the page can lead there itself. */
export function callPhone(purpose: keyof typeof CALLS, device: string | null): boolean {
  const [android, ios] = CALLS[purpose];
  const page = globalThis as PhonePage;
  if (device === null || device === 'other') return false;
  if (/android/i.test(device)) page.Android?.[android]?.();
  else if (/ios|iphone|ipad/i.test(device)) page.webkit?.messageHandlers?.[ios]?.postMessage({});
  return true;
}
