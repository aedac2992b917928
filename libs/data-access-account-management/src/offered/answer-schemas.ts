import * as z from 'zod/mini';
import { MfaVerifySchema, QrCodeContentSchema } from '../security/mfa-api.service';
import { UserDevicesSchema } from '../security/trusted-devices-api.service';

// Whole answers of the gateway; its client unwraps ours.
export const MfaVerifyResponseSchema = z.object({ data: MfaVerifySchema });
export const QrCodeContentResponseSchema = z.object({ data: QrCodeContentSchema });
export const UserDeviceListSchema = z.object({ data: UserDevicesSchema });
