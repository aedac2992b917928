import { Preferences, clientAlias, parseStored } from '@wv/core/util';
import type { DeviceKeys } from '@wv/domains/shared/data-access';
import * as z from 'zod/mini';

const KeysSchema = z.object({ deviceKey: z.nullable(z.string()), deviceGroupKey: z.nullable(z.string()) });

const placeOf = (email: string): string => `deviceKeys.${clientAlias(email.trim().toLowerCase())}`;

/** The gateway knows a device by other keys for each client: only with their own is it the one that they have trusted. */
export async function readDeviceKeys(email: string): Promise<DeviceKeys | undefined> {
  return KeysSchema.safeParse(parseStored(await Preferences.get(placeOf(email)))).data;
}

/** For the next log-in with this address, whoever is here meanwhile. */
export const keepDeviceKeys = (email: string, keys: DeviceKeys): Promise<void> =>
  Preferences.set(placeOf(email), JSON.stringify(keys));
