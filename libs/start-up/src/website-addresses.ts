import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { UrlInformationService, type WwwUrlOptions } from '@wv/core/data-access';
import { PwaInfoStore, websiteAddress } from '@wv/domains/shared/data-access';
import { type Observable, defer, map } from 'rxjs';

/** Links to the brand's public web site. The gateway provides its address on request. */
@Service()
export class WebsiteAddresses extends UrlInformationService {
  private readonly brand = inject(PwaInfoStore);
  private readonly texts = inject(TranslocoService);

  getWwwUrl(path: string, { queryParams }: WwwUrlOptions = {}): Observable<string | undefined> {
    return defer(() => this.brand.waitForLoad()).pipe(
      map(() => websiteAddress(this.brand.websiteBaseUrl(), this.texts.getActiveLang(), path, queryParams)),
    );
  }
}
