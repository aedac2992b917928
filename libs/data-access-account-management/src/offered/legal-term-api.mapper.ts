import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { SchemaValidatorService } from '@wv/core/data-access';
import { type LegalTerms, LegalTermsSchema } from '../support/legal-terms-api.service';

@Service()
export class LegalTermApiMapper {
  private readonly validator = inject(SchemaValidatorService);

  fromResponse(answer: unknown): LegalTerms {
    return this.validator.validate(LegalTermsSchema, answer, { endpoint: API.users.legalTerms });
  }
}
