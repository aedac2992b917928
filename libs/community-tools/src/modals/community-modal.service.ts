import { Service, type Type, inject } from '@angular/core';
import type { DialogResult } from '@wv/design-system/dialog';
import { Modals } from '@wv/design-system/modal-controller';
import { type Observable, defer } from 'rxjs';
import { AndroidBackButtonService } from './android-back-button.service';
import { FULL_SCREEN_MODAL_IDS } from './modal-ids';

/** Names a modal among those that are open, and how it ends. */
export interface Closing {
  role?: string;
  data?: unknown;
  /** Without one, the modal on top. */
  id?: string;
}

type ModalOptions = Parameters<Modals['create']>[0];

const EXPANDED = 'full-screen-media-desktop-expanded';

/** Opens the community's screens over the page. */
@Service()
export class CommunityModalService {
  private readonly modals = inject(Modals);
  private readonly backButton = inject(AndroidBackButtonService);

  /**
   * Opens the modal once it is subscribed to, and emits when it has been closed. `options` win over everything else.
   * @param closesOnBackdrop False for a modal that may be left only by its own buttons.
   */
  openModal<Data = unknown>(
    component: Type<unknown>,
    id: string,
    inputs: Record<string, unknown> = {},
    closesOnBackdrop = true,
    options: Partial<ModalOptions> = {},
    blocksBackButton = false,
  ): Observable<DialogResult<Data>> {
    return defer(async () => {
      const modal = await this.modals.create({
        component,
        componentProps: inputs,
        id,
        cssClass: ['full-screen-modal'],
        canDismiss: async (data?: unknown, role?: string) =>
          closesOnBackdrop || data !== undefined || (role !== 'backdrop' && role !== 'gesture'),
        ...options,
      });
      const closed = modal.onDidDismiss<Data>();
      // Bound to the modal itself, since its caller may have stopped listening.
      if (blocksBackButton) void closed.then(this.backButton.block());
      await modal.present();
      return closed;
    });
  }

  async closeModal({ role, data, id }: Closing = {}): Promise<void> {
    const modal = id ? (document.getElementById(id) as HTMLIonModalElement | null) : await this.modals.getTop();
    await modal?.dismiss(data, role);
  }

  /** Gives media on top of the page the whole width of a desktop window, or takes it back. */
  async fullScreenMediaModalExpandChange(isExpanded: boolean): Promise<void> {
    const modal = await this.modals.getTop();
    if (modal && FULL_SCREEN_MODAL_IDS.includes(modal.id)) modal.classList.toggle(EXPANDED, isExpanded);
  }
}
