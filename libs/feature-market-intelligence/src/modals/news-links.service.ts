import { DOCUMENT, Service, inject } from '@angular/core';
import { PATHS } from '@wv/core/config';
import { isPhoneShell } from '@wv/core/util';
import { PwaInfoStore } from '@wv/domains/shared/data-access';

/** The addresses under which others can read a news item. */
@Service({ autoProvided: false })
export class NewsLinksService {
  private readonly brand = inject(PwaInfoStore);
  private readonly page = inject(DOCUMENT);

  linkTo(articleId: string, isReutersNews: boolean): string {
    const path = isReutersNews ? PATHS.news : PATHS.analysis;
    // The address of a page inside the phone shell leads nowhere else.
    const site = isPhoneShell() && this.brand.membersAreaBaseUrl();
    return new URL(`${path}?${new URLSearchParams({ article: articleId })}`, site ? `${site}/` : this.page.baseURI).href;
  }
}
