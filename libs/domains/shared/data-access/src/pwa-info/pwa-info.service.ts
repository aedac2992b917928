import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import { Brand } from '@wv/domains/shared/config';
import { injectUserStore } from '@wv/tokens/user';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

const email = z.object({
  language: z.nullable(z.string()),
  name: z.string(),
  /** What the address is for, as in "support". */
  type: z.string(),
  email: z.string(),
  default: z.boolean(),
});

export const PwaInfoResponseSchema = z.object({
  percentage: z.nullable(z.number()),
  riskDisclosure: z.string(),
  brandName: z.enum(Brand),
  countryCode: z.string(),
  domainSecretKey: z.string(),
  membersAreaBaseUrl: z.string(),
  websiteBaseUrl: z.string(),
  email: z.array(email),
  appBlocked: z._default(z.boolean(), false),
  supportedLanguages: z.array(z.object({ iso: z.string(), name: z.string() })),
});
export type PwaInfoResponse = z.output<typeof PwaInfoResponseSchema>;

/** Which support addresses the answer brings. */
export type PwaInfoQuery = { emailType: string } | { includeEmail: boolean };

/** Asks which brand serves this visitor, and on what terms. */
@Service()
export class PwaInfoService {
  private readonly gateway = inject(Gateway);
  private readonly brandName = injectUserStore().brandName;

  getData(query: PwaInfoQuery): Observable<PwaInfoResponse> {
    const brand = this.brandName();
    return this.gateway.get(API.brands.pwaEndpointInformation, PwaInfoResponseSchema, {
      tag: '[CORE] Failed to fetch prelogin response',
      query: { ...query },
      headers: brand ? { 'vz-brand-name': brand } : undefined,
    });
  }
}
