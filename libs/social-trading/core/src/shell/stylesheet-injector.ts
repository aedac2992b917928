import { DOCUMENT, Service, inject } from '@angular/core';
import { APP_NAME, APP_REVISION } from '@wv/core/config';
import { getAssetsPath, isPhoneShell } from '@wv/core/util';

/** Brings the classes that several components of this library name. Each application has the file beside its own. */
@Service({ autoProvided: false })
export class StylesheetInjector {
  private readonly document = inject(DOCUMENT);
  private readonly name = inject(APP_NAME);
  private readonly revision = inject(APP_REVISION);
  private link?: HTMLLinkElement;

  addLibraryStylesheet(): void {
    const folder = isPhoneShell() ? this.name : `${this.name}/${this.revision}`;
    this.link = this.document.createElement('link');
    this.link.rel = 'stylesheet';
    this.link.href = getAssetsPath('st-utilities.css', folder, undefined, '/');
    this.document.head?.append(this.link);
  }

  removeLibraryStylesheet(): void {
    this.link?.remove();
  }
}
