import { Service, inject } from '@angular/core';
import { type DialogResult, DialogService } from '@wv/design-system/dialog';
import type { CookieSettings } from './cookie-settings';

/** Asks which cookies the client allows. Without data in the answer, no choice was made. */
@Service()
export class CookieModalService {
  private readonly dialogs = inject(DialogService);

  async showModal(cookieSettings?: CookieSettings): Promise<DialogResult<CookieSettings>> {
    const { CookieModalComponent } = await import('./cookie-modal');
    return this.dialogs.openDialog(CookieModalComponent, { cookieSettings }, { cssClass: 'cookie-modal' });
  }
}
