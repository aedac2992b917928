import { Service, inject } from '@angular/core';
import { settings } from '@wv/core/config';
import { LoadingStateService, Logger } from '@wv/core/data-access';
import { type Observable, map } from 'rxjs';
import { FilesService } from '../profile/files.service';
import { LegalTermsApiService } from './legal-terms-api.service';

export interface ComplaintsDocuments {
  documents: readonly { id: string; url: string | null }[];
}

/** In ms. */
const LONGEST_DOWNLOAD = 60_000;

/** Knows how clients complain formally: the documents for it are among the legal ones. */
@Service()
export class ComplaintsApiService extends LoadingStateService {
  private readonly legalTerms = inject(LegalTermsApiService);
  private readonly files = inject(FilesService);
  private readonly logger = inject(Logger);

  getComplaintsDocuments(): Observable<ComplaintsDocuments> {
    return this.trackLoading(this.legalTerms.getLegalTerms()).pipe(
      map(({ categories }) => ({ documents: categories.flatMap(({ documents }) => documents) })),
    );
  }

  /** Whether the page's security policy lets it read the file. */
  canDownload(address: string): boolean {
    const { origin } = new URL(address);
    return [location.href, settings.legalDocuments].some((allowed) => allowed && new URL(allowed).origin === origin);
  }

  /** A link can't name a file of another site, so the page reads it itself, without the session. Tells whether it has been saved. */
  async downloadComplaintsPdf(address: string, name: string): Promise<boolean> {
    this.setIsSubmitting(true);
    try {
      const answer = await fetch(address, { credentials: 'omit', signal: AbortSignal.timeout(LONGEST_DOWNLOAD) });
      if (!answer.ok) throw new Error(`Answered with ${answer.status}`);
      const bytes = new Uint8Array(await answer.arrayBuffer());
      await this.files.downloadPdf(btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join('')), name);
      return true;
    } catch (error) {
      this.logger.error('[ACM] error in downloadComplaintsPdf:', error);
      return false;
    } finally {
      this.setIsSubmitting(false);
    }
  }
}
