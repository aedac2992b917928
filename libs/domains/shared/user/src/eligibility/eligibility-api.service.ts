import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, RETRIES } from '@wv/core/data-access';
import { type Observable, map } from 'rxjs';
import * as z from 'zod/mini';
import { EligibilityFlag, EligibilityFlagAction } from './eligibility-flag';

export const EligibilityFlagSchema = z.object({
  action: z.optional(z.string()),
  eligible: z.boolean(),
  feature: z.string(),
});

export const EligibilityResponseSchema = z
  .nullable(z.object({ data: z.array(EligibilityFlagSchema) }))
  .check(z.describe('EligibilityResponseSchema'));

/** The AI's own answer. */
export const AIEligibilityResponseSchema = z.object({ data: z.object({ isEligible: z.boolean() }) });

/** A feature that the client may use, at once or after a step. */
export interface EligibilityEntry {
  feature: EligibilityFlag;
  action?: EligibilityFlagAction;
}

const isOneOf = <Value extends string>(values: Record<string, Value>, value: string): value is Value =>
  (Object.values(values) as string[]).includes(value);

const toEntry = ({ feature, action, eligible }: z.output<typeof EligibilityFlagSchema>): EligibilityEntry[] => {
  if (!isOneOf(EligibilityFlag, feature)) return [];
  if (!action) return eligible ? [{ feature }] : [];
  return isOneOf(EligibilityFlagAction, action) ? [{ feature, action }] : [];
};

@Service()
export class EligibilityApiService {
  private readonly gateway = inject(Gateway);

  /** Features and steps that this application does not know are left out. */
  fetchEligibilityFlags(brandName: string, country: string): Observable<EligibilityEntry[]> {
    const headers = { 'vz-brand-name': brandName, 'vz-country-code': country };
    const call = { headers, tag: '[CORE] Failed to load eligibility flags', retries: RETRIES };
    return this.gateway
      .get(API.users.eligibility, EligibilityResponseSchema, call)
      .pipe(map((answer) => (answer?.data ?? []).flatMap(toEntry)));
  }
}
