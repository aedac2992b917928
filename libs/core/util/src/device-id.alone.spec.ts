import { getDeviceId, initDeviceId } from './device-id';
import { PREFERENCES_PREFIX, Preferences } from './preferences';

afterEach(() => {
  vi.unstubAllGlobals();
  localStorage.clear();
});

it('makes the device id once and keeps it', async () => {
  expect(getDeviceId()).toBeUndefined();
  const [one, other] = await Promise.all([initDeviceId(), initDeviceId()]);
  expect(one).toMatch(/^[0-9a-f]{8}-[0-9a-f]{4}-4/);
  expect([other, getDeviceId(), await Preferences.get('deviceId')]).toEqual([one, one, one]);
});

it("keeps preferences in the phone's own store, and in local storage in a browser", async () => {
  await Preferences.set('theme', 'dark');
  expect(localStorage.getItem(`${PREFERENCES_PREFIX}theme`)).toBe('dark');

  const stored = new Map<string, string>();
  const phone = {
    get: async ({ key }: { key: string }) => ({ value: stored.get(key) ?? null }),
    set: async ({ key, value }: { key: string; value: string }) => void stored.set(key, value),
    remove: async ({ key }: { key: string }) => void stored.delete(key),
  };
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios', Plugins: { Preferences: phone } });
  expect(await Preferences.get('theme')).toBeNull();
  await Preferences.set('theme', 'light');
  expect(stored).toEqual(new Map([['theme', 'light']]));
  await Preferences.remove('theme');
  expect(stored.size).toBe(0);
});
