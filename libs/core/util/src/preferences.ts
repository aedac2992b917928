import { getNativePlugin } from './platform';

interface NativePreferences {
  get(options: { key: string }): Promise<{ value: string | null }>;
  set(options: { key: string; value: string }): Promise<void>;
  remove(options: { key: string }): Promise<void>;
}

/** In a browser the preferences are in local storage under this prefix; storage events carry the prefixed key. */
export const PREFERENCES_PREFIX = 'CapacitorStorage.';

const native = () => getNativePlugin<NativePreferences>('Preferences');

/** The device's own small settings: the phone's key-value store, in a browser local storage. */
export const Preferences = {
  async get(key: string): Promise<string | null> {
    const phone = native();
    return phone ? (await phone.get({ key })).value : localStorage.getItem(PREFERENCES_PREFIX + key);
  },
  async set(key: string, value: string): Promise<void> {
    const phone = native();
    if (phone) await phone.set({ key, value });
    else localStorage.setItem(PREFERENCES_PREFIX + key, value);
  },
  async remove(key: string): Promise<void> {
    const phone = native();
    if (phone) await phone.remove({ key });
    else localStorage.removeItem(PREFERENCES_PREFIX + key);
  },
};
