// Offered to applications that are built elsewhere: parts of our pages, and names that none of them needs.
import * as z from 'zod/mini';
import { SccNotificationSchema } from './requests/request-records';

export * from './inbox/relative-age.pipe';
export * from './requests/jumio.service';
export * from './requests/request-records';
export * from './requests/scc-api.service';

export const SccNotificationsSchema = z.object({ data: z.array(SccNotificationSchema) });

/** How the start of a face match is answered. */
export const JumioStartDocumentVerificationSchema = z.object({
  initSucceeded: z.boolean(),
  initErrors: z.nullable(z.string()),
  transactionReference: z.string(),
  redirectUrl: z.string(),
  kycSaveSucceeded: z.boolean(),
  kycSaveErrors: z.nullable(z.string()),
});
export const JumioStartDocumentVerificationResponseSchema = z.object({ data: JumioStartDocumentVerificationSchema });

export const NotificationTheme = { Standard: 'standard', Warning: 'warning', Alert: 'alert' } as const;
