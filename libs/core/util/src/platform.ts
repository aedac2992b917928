/** What the phone shell's native bridge puts on the page. */
interface NativeBridge {
  getPlatform(): string;
}

/** "web" in every browser, the installed web application included; in the phone shell "ios" or "android". */
export const getPlatform = (): string => (globalThis as { Capacitor?: NativeBridge }).Capacitor?.getPlatform() ?? 'web';

export const isPhoneShell = (): boolean => getPlatform() !== 'web';
