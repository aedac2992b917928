import { Service, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { type DialogResult, DialogService } from '@wv/design-system/dialog';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { type DialogId, DialogIds, isPanel } from './dialog-ids';
import { KnownDialogs, type StDialogs } from '../../shell/known-dialogs';

const QUESTIONS: readonly string[] = [
  DialogIds.VALIDATE_USER_DIALOG,
  DialogIds.USER_ABUSER_DIALOG,
  DialogIds.EMAIL_BLACKLISTED_DIALOG,
] satisfies DialogId[];

/** Opens dialogs by id, so that a store can ask for one that only a feature knows. */
@Service()
export class StModalService {
  private readonly dialogs = inject(DialogService);
  private readonly panel = inject(SidebarService);
  private readonly logger = inject(Logger);
  private readonly known = inject(KnownDialogs);
  private shownPanel?: string;

  add(dialogs: StDialogs): void {
    this.known.add(dialogs);
  }

  /** Done when it has been closed; for a page of the side panel, at once. */
  async open<Data = unknown>(
    id: string,
    inputs: Record<string, unknown> = {},
    cssClasses: readonly string[] = [],
  ): Promise<DialogResult<Data>> {
    const cssClass = cssClasses.join(' ');
    try {
      const component = QUESTIONS.includes(id) ? ConfirmationDialogComponent : await this.known.find(id)?.();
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
