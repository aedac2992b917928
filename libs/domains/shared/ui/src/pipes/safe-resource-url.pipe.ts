import { DOCUMENT, Pipe, type PipeTransform, inject } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { Logger } from '@wv/core/data-access';
import { outsideAddress } from '@wv/core/util';

/** Trusts the address of a frame: over https, of this site, or of this machine. Any other one becomes an empty frame. */
@Pipe({ name: 'safeResourceUrl' })
export class SafeResourceUrlPipe implements PipeTransform {
  private readonly sanitizer = inject(DomSanitizer);
  private readonly logger = inject(Logger);
  private readonly page = inject(DOCUMENT);

  transform<Value>(address: Value) {
    if (typeof address !== 'string') return address;
    const safe = outsideAddress(address) ?? this.nearAddress(address);
    if (address && !safe) this.logger.error('[UI][Frame] refused an address', address.slice(0, 100));
    return this.sanitizer.bypassSecurityTrustResourceUrl(safe ?? '');
  }

  private nearAddress(address: string): string | undefined {
    const { baseURI } = this.page;
    if (!address || !URL.canParse(address, baseURI)) return undefined;
    const { href, origin, hostname, protocol } = new URL(address, baseURI);
    const isNear = origin === new URL(baseURI).origin || hostname === 'localhost';
    return isNear && /^https?:$/.test(protocol) ? href : undefined;
  }
}
