import { Service, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import { LegalTermsApiService } from './legal-terms-api.service';

export interface ComplaintsDocuments {
  documents: readonly { id: string; url: string | null }[];
}

/** Knows how clients complain formally: the documents for it are among the legal ones. */
@Service()
export class ComplaintsApiService {
  private readonly legalTerms = inject(LegalTermsApiService);

  getComplaintsDocuments(): Observable<ComplaintsDocuments> {
    return this.legalTerms
      .getLegalTerms()
      .pipe(map(({ categories }) => ({ documents: categories.flatMap(({ documents }) => documents) })));
  }
}
