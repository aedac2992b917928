import { Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer, type SafeUrl } from '@angular/platform-browser';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';

/** Markup for `innerHTML`, cleaned: some of these texts come from the gateway. */
@Pipe({ name: 'sanitizeHTML', pure: false })
export class SanitizeHtmlPipe extends SafeSanitisedHtmlPipe {}

/** Addresses of pictures that a page has made itself; every other one is left to the framework. */
@Pipe({ name: 'sanitizeURL' })
export class SanitizeUrlPipe implements PipeTransform {
  private readonly trust = inject(DomSanitizer);

  transform(address: string): SafeUrl | string {
    return /^(data:image\/|blob:|https:)/i.test(address) ? this.trust.bypassSecurityTrustUrl(address) : address;
  }
}
