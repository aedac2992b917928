import { type DestroyRef, Service, type Type, inject } from '@angular/core';
import { Modals } from '../modal-controller';
import { BreakpointsService } from '../breakpoints';

/** How a dialog ended. Only the role "confirm" is a confirmation; the corner button and a swipe give none. */
export interface DialogResult<Data> {
  data?: Data;
  role?: string;
}

export interface DialogOptions {
  /** To find the dialog again, in order to close it. */
  id?: string;
  cssClass?: string;
  /** False for a dialog that may be left only by its own buttons. */
  canDismiss?: boolean;
  /** Of the page that opens it: the dialog closes with it. */
  lifetime?: DestroyRef;
}

/** Opens any component as a centred dialog on desktop web, as a bottom sheet elsewhere. */
@Service()
export class DialogService {
  private readonly modals = inject(Modals);
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  /** On their way in: until they cover the button that opens them, it can be pressed again. */
  private readonly arriving = new Set<Type<unknown>>();

  /** Resolves when the dialog has closed. The second press of a double click opens nothing, and confirms nothing. */
  async openDialog<Data = unknown>(
    component: Type<unknown>,
    inputs: Record<string, unknown> = {},
    options: DialogOptions = {},
  ): Promise<DialogResult<Data>> {
    if (this.arriving.has(component)) return {};
    this.arriving.add(component);
    const { closed } = await this.show<Data>(component, inputs, options).finally(() => this.arriving.delete(component));
    return closed;
  }

  /** Closes the dialog on top, or the one with this id if it is open. */
  async close(data?: unknown, role?: string, id?: string): Promise<void> {
    if (id) await (document.getElementById(id) as HTMLIonModalElement | null)?.dismiss(data, role);
    else await this.modals.dismiss(data, role);
  }

  private async show<Data>(
    component: Type<unknown>,
    inputs: Record<string, unknown>,
    { id, cssClass, canDismiss = true, lifetime }: DialogOptions,
  ) {
    /** Around all pages of a client: it leaves with them, and takes their dialogs along. */
    const frame = document.querySelector('ion-app');
    const modal = await this.modals.create({
      component,
      componentProps: inputs,
      ...(id && { id }),
      cssClass: ['wv-dialog', cssClass ?? ''].filter(Boolean),
      backdropDismiss: canDismiss,
      ...(this.isDesktopWeb() ? {} : { breakpoints: [0, 1], initialBreakpoint: 1 }),
      ...(canDismiss ? {} : { canDismiss: async (_: unknown, role?: string) => role !== 'backdrop' && role !== 'gesture' }),
    });
    if (lifetime?.destroyed || frame?.isConnected === false) {
      modal.remove(); // its page, or its client, has left before it was there
      return { closed: {} };
    }
    const closed = modal.onDidDismiss<Data>(); // which can be before it has fully come in
    const keep = lifetime?.onDestroy(() => void modal.dismiss());
    if (keep) void closed.then(keep);
    await modal.present();
    return { closed };
  }
}
