import { Service, computed, inject, signal } from '@angular/core';
import { SchemaValidatorService } from '@wv/core/data-access';
import * as z from 'zod/mini';

export const PhoneVerificationChannels = { Sms: 'sms', Call: 'call', WhatsApp: 'whatsapp' } as const;
export type PhoneVerificationChannels = (typeof PhoneVerificationChannels)[keyof typeof PhoneVerificationChannels];
export type ChannelsByCountry = Partial<Record<string, readonly PhoneVerificationChannels[]>>;

/** The channels of countries that have none of their own. */
export const DEFAULT_CHANNEL = 'default';
export const DEFAULT_CODE_LENGTH = 6;

const userPhoneSchema = z.object({ country_calling_code: z.string(), phone_number: z.string() });
export type UserPhone = z.output<typeof userPhoneSchema>;

const channelsSchema = z.record(z.string(), z.array(z.enum(PhoneVerificationChannels)));
const phoneFieldsSchema = z.object({ data: z.object({ phone: userPhoneSchema, channels: channelsSchema }) });
const verificationStartSchema = z.object({ data: z.object({ code_length: z.int() }) });

/** What the screens that verify a phone number know together; the first of them provides it. */
@Service({ autoProvided: false })
export class PhoneVerificationStateService {
  private readonly length = signal(DEFAULT_CODE_LENGTH);
  private readonly phone = signal<UserPhone>({ country_calling_code: '', phone_number: '' });
  private readonly blocked = signal(false);
  private readonly channels = signal<ChannelsByCountry>({});

  readonly codeLength = this.length.asReadonly();
  readonly userPhone = this.phone.asReadonly();
  readonly blockedPhoneNumber = this.blocked.asReadonly();
  readonly countryAvailableChannels = computed(() => {
    const code = this.phone().country_calling_code;
    return code ? this.getAvailableCountryChannels(code) : undefined;
  });

  setCodeLength(length: number): void {
    this.length.set(length);
  }

  setChannelsByCountry(channels: ChannelsByCountry): void {
    this.channels.set(channels);
  }

  setBlockedPhoneNumber(isBlocked: boolean): void {
    this.blocked.set(isBlocked);
  }

  /** A part that is not given stays; an empty one counts. */
  updateUserPhone(code?: string | null, number?: string | null): void {
    this.phone.update((phone) => ({
      country_calling_code: code ?? phone.country_calling_code,
      phone_number: number ?? phone.phone_number,
    }));
  }

  getAvailableCountryChannels(code: string): readonly PhoneVerificationChannels[] | undefined {
    const channels = this.channels();
    return channels[code]?.length ? channels[code] : channels[DEFAULT_CHANNEL];
  }
}

@Service()
export class PhoneVerificationResponseMapper {
  private readonly validator = inject(SchemaValidatorService);

  fromPhoneFieldsResponse(answer: unknown): z.output<typeof phoneFieldsSchema> {
    return this.validator.validate(phoneFieldsSchema, answer, { endpoint: 'phone verification fields' });
  }

  fromVerificationStartResponse(answer: unknown): z.output<typeof verificationStartSchema> {
    return this.validator.validate(verificationStartSchema, answer, { endpoint: 'phone verification start' });
  }

  phoneFromSessionStorage(text: string | null | undefined): UserPhone | undefined {
    try {
      return z.safeParse(userPhoneSchema, JSON.parse(text || 'null')).data;
    } catch {
      return undefined;
    }
  }
}
