import type { Observable } from 'rxjs';

export interface WwwUrlOptions {
  queryParams?: Record<string, string>;
  langHandling?: string;
}

/** The addresses of the brand's public web site. The shell provides it. */
export abstract class UrlInformationService {
  /** @param path Begins with "/". The stream yields nothing when no address can be made. */
  abstract getWwwUrl(path: string, options?: WwwUrlOptions): Observable<string | undefined>;
}
