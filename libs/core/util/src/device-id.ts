import { Preferences } from './preferences';

const KEY = 'deviceId';

let pending: Promise<string> | undefined;
let deviceId: string | undefined;

async function readOrCreate(): Promise<string> {
  const stored = await Preferences.get(KEY);
  deviceId = stored || crypto.randomUUID();
  if (!stored) await Preferences.set(KEY, deviceId);
  return deviceId;
}

/** Made once per installation. */
export const initDeviceId = (): Promise<string> => (pending ??= readOrCreate());

/** Nothing until `initDeviceId` has finished. */
export const getDeviceId = (): string | undefined => deviceId;
