import * as z from 'zod/mini';

export const ChartSettingsSchema = z.object({
  created: z.nullable(z.string()),
  updated: z.nullable(z.string()),
  data: z.record(z.string(), z.unknown()),
});
