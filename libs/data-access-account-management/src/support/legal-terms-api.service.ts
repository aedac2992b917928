import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway, RETRIES } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

const DocumentSchema = z.object({ id: z.string(), title: z.nullable(z.string()), url: z.nullable(z.string()) });

export const LegalTermsSchema = z
  .object({
    generalTitle: z.nullable(z.string()),
    categories: z.array(z.object({ title: z.nullable(z.string()), documents: z.array(DocumentSchema) })),
  })
  .check(z.describe('LegalTerms'));
export type LegalTerms = z.infer<typeof LegalTermsSchema>;

/** The documents that the client's contract with the broker consists of. */
@Service()
export class LegalTermsApiService {
  private readonly gateway = inject(Gateway);

  getLegalTerms(): Observable<LegalTerms> {
    const call = { tag: '[ACM][Legal Terms][getLegalTerms]', retries: RETRIES };
    return this.gateway.get(API.users.legalTerms, LegalTermsSchema, call);
  }
}
