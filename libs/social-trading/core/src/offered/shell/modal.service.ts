import { Service, type Type, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { type DialogOptions, type DialogResult, DialogService } from '@wv/design-system/dialog';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { DialogIds, isPanel } from './dialog-ids';
import { injectExplainWhyNot } from '../../shell/explain-why-not';
import { KnownDialogs, type StDialogs } from '../../shell/known-dialogs';
import { injectRefuseBlacklisted } from '../../shell/refuse-blacklisted';

/** Opens the dialogs and side panels of others, and ours by their ids: a store can ask for one that only a feature knows. */
@Service()
export class StModalService {
  private readonly dialogs = inject(DialogService);
  private readonly panel = inject(SidebarService);
  private readonly logger = inject(Logger);
  private readonly known = inject(KnownDialogs);
  private readonly explainWhyNot = injectExplainWhyNot();
  private readonly refuseBlacklisted = injectRefuseBlacklisted();
  /** What clients read who may not do something. Others may say it in their own words. */
  private readonly refusals: Readonly<Record<string, () => unknown>> = {
    [DialogIds.VALIDATE_USER_DIALOG]: () => this.explainWhyNot(false),
    [DialogIds.USER_ABUSER_DIALOG]: () => this.explainWhyNot(true),
    [DialogIds.EMAIL_BLACKLISTED_DIALOG]: () => this.refuseBlacklisted('blacklistedEmail'),
  };
  private shownPanel?: { id: string; component: Type<unknown>; opening: Promise<void> };

  add(dialogs: StDialogs): void {
    this.known.add(dialogs);
  }

  /** Done when it has been closed. */
  openDialog<Data = unknown>(
    component: Type<unknown>,
    inputs?: Record<string, unknown>,
    options?: DialogOptions,
  ): Promise<DialogResult<Data>> {
    return this.dialogs.openDialog<Data>(component, inputs, options);
  }

  async openSidebar(
    component: Type<unknown>,
    componentInputs?: Record<string, unknown>,
    { id, cssClass }: Pick<DialogOptions, 'id' | 'cssClass'> = {},
  ): Promise<void> {
    const opening = this.panel.open(component, { componentInputs, cssClass });
    this.shownPanel = id ? { id, component, opening } : undefined;
    await opening;
  }

  /** Done when it has been closed; for a page of the side panel, at once. */
  async open<Data = unknown>(
    id: string,
    inputs: Record<string, unknown> = {},
    cssClasses: readonly string[] = [],
  ): Promise<DialogResult<Data>> {
    const cssClass = cssClasses.join(' ');
    try {
      const isRefusal = Object.hasOwn(this.refusals, id);
      if (isRefusal && !inputs['title']) {
        await this.refusals[id]();
        return {};
      }
      const component = isRefusal ? ConfirmationDialogComponent : await this.known.find(id)?.();
      if (!component) throw new Error('No application that is open has it');
      if (!isPanel(id)) return await this.openDialog<Data>(component, inputs, { id, cssClass });
      await this.openSidebar(component, inputs, { id, cssClass });
    } catch (error) {
      this.logger.error(`[SOCIAL TRADING] opening "${id}"`, error);
    }
    return {};
  }

  /** Does nothing when nothing of that id is open. */
  async close(data: unknown, id: string): Promise<void> {
    if (this.shownPanel?.id !== id) return this.dialogs.close(data, undefined, id);
    const { component, opening } = this.shownPanel;
    this.shownPanel = undefined;
    await opening;
    // The client may have closed it, and opened something else since.
    if (this.panel.isOpenWith(component)) await this.panel.close();
  }
}
