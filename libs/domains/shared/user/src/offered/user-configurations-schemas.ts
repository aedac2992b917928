import * as z from 'zod/mini';
import { freeRecord, settingsOf } from '../user-configurations-api.service';

export const UserConfigurationsDataSchema = z.object({
  created: z.nullable(z.string()),
  updated: z.nullable(z.string()),
  data: freeRecord,
});
/** Each setting with times of its own. */
export const UserConfigurationsStoredSchema = z.object(settingsOf(UserConfigurationsDataSchema));
