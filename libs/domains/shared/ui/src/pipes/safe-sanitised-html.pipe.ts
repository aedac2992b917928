import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer, type SafeHtml } from '@angular/platform-browser';
import { HTML_SANITIZER_CONFIGURED, type HtmlSanitizer } from './html-sanitizer.token';

/** The one way for markup from outside into the page. */
@Pipe({ name: 'safeSanitisedHtml', pure: false }) // asked again once the sanitiser has arrived; the work is done once for a text
export class SafeSanitisedHtmlPipe implements PipeTransform {
  private readonly sanitizer = inject(HTML_SANITIZER_CONFIGURED);
  private readonly trust = inject(DomSanitizer);
  private source?: string;
  private cleanedBy?: HtmlSanitizer;
  private clean: SafeHtml = '';

  transform(html: string | null | undefined): SafeHtml {
    const sanitize = this.sanitizer();
    const source = html ?? '';
    if (sanitize && (source !== this.source || sanitize !== this.cleanedBy)) {
      [this.source, this.cleanedBy] = [source, sanitize];
      this.clean = this.trust.bypassSecurityTrustHtml(sanitize(source));
    }
    return this.clean;
  }
}
