import { type EnvironmentProviders, Service, type Type, inject, provideEnvironmentInitializer } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { type DialogResult, DialogService } from '@wv/design-system/dialog';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { type DialogId, DialogIds, isPanel } from './dialog-ids';
import type { RequirementPopup } from './refusals/server-errors';

/** Where the dialogs and side panels are, by their ids; each comes when it is first opened. */
type AnyDialog = DialogId | RequirementPopup;
export type StDialogs = { readonly [Id in AnyDialog]?: () => Promise<Type<unknown>> };

/** Opens dialogs by id, so that a store can ask for one that only a feature knows. */
@Service()
export class StModalService {
  private readonly dialogs = inject(DialogService);
  private readonly panel = inject(SidebarService);
  private readonly logger = inject(Logger);
  private readonly known = new Map<string, () => Promise<Type<unknown>>>(
    [DialogIds.VALIDATE_USER_DIALOG, DialogIds.USER_ABUSER_DIALOG, DialogIds.EMAIL_BLACKLISTED_DIALOG].map((id) => [
      id,
      async () => ConfirmationDialogComponent,
    ]),
  );
  private shownPanel?: string;

  add(dialogs: StDialogs): void {
    for (const [id, load] of Object.entries(dialogs)) this.known.set(id, load);
  }

  /** Done when it has been closed; for a page of the side panel, at once. */
  async open<Data = unknown>(
    id: AnyDialog,
    inputs: Record<string, unknown> = {},
    cssClasses: readonly string[] = [],
  ): Promise<DialogResult<Data>> {
    const cssClass = cssClasses.join(' ');
    try {
      const component = await this.known.get(id)?.();
      if (!component) throw new Error('No application that is open has it');
      if (!isPanel(id)) return await this.dialogs.openDialog<Data>(component, inputs, { id, cssClass });
      this.shownPanel = id;
      await this.panel.open(component, { componentInputs: inputs, cssClass });
    } catch (error) {
      this.logger.error(`[SOCIAL TRADING] opening "${id}"`, error);
    }
    return {};
  }

  /** Does nothing when no dialog of that id is open. */
  async close(id: string, data?: unknown, role?: string): Promise<void> {
    if (!isPanel(id)) return this.dialogs.close(data, role, id);
    if (this.shownPanel === id) await this.panel.close();
  }
}

/** For the routes of a feature, which names the dialogs that it brings. */
export const provideDialogs = (dialogs: StDialogs): EnvironmentProviders =>
  provideEnvironmentInitializer(() => inject(StModalService).add(dialogs));
