import { Service } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import type { DialogResult } from '@wv/design-system/dialog';
import { injectFromKit } from '@wv/design-system/mobile-kit';
import { type Observable, defer } from 'rxjs';
import type { Closing } from '../modals/community-modal.service';

/** Small cards beside what was pressed, on desktop. */
@Service()
export class PopoversService {
  private readonly popovers = injectFromKit(PopoverController);

  /** Opens it once it is subscribed to, and emits when it has been closed. */
  openPopover<Data = unknown>(options: Parameters<PopoverController['create']>[0]): Observable<DialogResult<Data>> {
    return defer(async () => {
      const popover = await this.popovers.create(options);
      const closed = popover.onDidDismiss<Data>();
      await popover.present();
      return closed;
    });
  }

  async closePopover({ role, data, id }: Closing = {}): Promise<void> {
    if (await this.popovers.getTop()) await this.popovers.dismiss(data, role, id);
  }
}
