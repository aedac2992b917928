import { Service } from '@angular/core';
import { extractCalendarTypeFromLink } from '../education-analytics.service';

/** Remembers which education product the client is using. */
@Service()
export class EducationAnalyticsHelperService {
  private product: unknown = null;

  getProduct(): unknown {
    return this.product;
  }

  setProduct(product: unknown): void {
    this.product = product;
  }

  clearProduct(): void {
    this.product = null;
  }

  extractCalendarTypeFromLink(link?: string | null): string | null {
    return extractCalendarTypeFromLink(link ?? '');
  }
}
