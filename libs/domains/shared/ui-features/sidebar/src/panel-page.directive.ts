import { DestroyRef, Directive, InjectionToken, inject, input } from '@angular/core';
import type { PanelPath } from '@wv/core/config';
import type { SidenavPage } from './panel-pages';
import { SidebarService } from './sidebar.service';

/** True for what the panel's pages consist of. */
export const IS_IN_PANEL = new InjectionToken('IS_IN_PANEL', { factory: () => false });

/**
 * A button that leads to a page of the side panel: on top of the others from inside the panel, else in a new panel. The page's
 * code is fetched while the pointer, finger or focus is on its way.
 */
@Directive({
  selector: 'button[wvPanelPage]',
  host: { '(pointerenter)': 'fetch()', '(pointerdown)': 'fetch()', '(focus)': 'fetch()', '(click)': 'open()' },
})
export class PanelPageDirective {
  /** Without one, the button leads nowhere. */
  readonly page = input.required<PanelPath | (() => Promise<SidenavPage>) | undefined>({ alias: 'wvPanelPage' });
  /** Values of the page's inputs. */
  readonly panelPageInputs = input<Record<string, unknown>>();

  private readonly sidebar = inject(SidebarService);
  private readonly lifetime = inject(DestroyRef);
  private readonly isInPanel = inject(IS_IN_PANEL);

  protected fetch(): void {
    this.find().catch(() => undefined); // a click tries again, and says so if it fails
  }

  protected async open(): Promise<void> {
    const path = this.page();
    const inputs = this.panelPageInputs();
    // The press may have closed the menu that the button was in. The panel itself knows whether it is still open.
    if (this.isInPanel && typeof path === 'string') return this.sidebar.push(path, inputs);
    const page = await this.find();
    if (!page || this.lifetime.destroyed) return; // the client has moved on
    await (this.isInPanel ? this.sidebar.push(page, inputs) : this.sidebar.open(page, { type: 'card', componentInputs: inputs }));
  }

  private async find(): Promise<SidenavPage | undefined> {
    const page = this.page();
    return typeof page === 'string' ? this.sidebar.pageAt(page) : page?.();
  }
}
