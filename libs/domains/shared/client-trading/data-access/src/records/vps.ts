import * as z from 'zod/mini';
import { ClientCategory, EligibilityStatus, VpsPlan } from './enumerations';

export const VpsEligibilitySchema = z.object({
  status: z.enum(EligibilityStatus),
  vpsPlan: z.enum(VpsPlan),
  clientCategory: z.enum(ClientCategory),
  vpsTradingAccountId: z.optional(z.number()),
});
export const VpsEligibilityDataSchema = z.object({ data: VpsEligibilitySchema });
