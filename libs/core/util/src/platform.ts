/** What the phone shell's native bridge puts on the page. */
export interface NativeBridge {
  getPlatform(): string;
  /** The native plugins by their registered names. */
  Plugins?: Record<string, unknown>;
}

/** Nothing in a browser. */
export function getNativeBridge(): NativeBridge | undefined {
  const { Capacitor: bridge } = globalThis as { Capacitor?: NativeBridge };
  return typeof bridge?.getPlatform === 'function' ? bridge : undefined;
}

/** "web" in every browser, the installed web application included; in the phone shell "ios" or "android". */
export const getPlatform = (): string => getNativeBridge()?.getPlatform() ?? 'web';

export const isPhoneShell = (): boolean => getPlatform() !== 'web';

/** A native plugin, typed by the calls that its reader makes; nothing in a browser or where the shell lacks it. */
export const getNativePlugin = <Plugin>(name: string): Plugin | undefined =>
  isPhoneShell() ? (getNativeBridge()?.Plugins?.[name] as Plugin | undefined) : undefined;

/** True when the web application is installed and runs in its own window. */
export const isInStandaloneDisplayMode = (): boolean =>
  matchMedia('(display-mode: standalone)').matches || (navigator as { standalone?: boolean }).standalone === true;
