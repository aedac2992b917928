import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { InboxStore } from './inbox.store';

/** Tells that a notification is gone, as long as it can be brought back. */
@Component({
  selector: 'app-undo-toast',
  imports: [TranslocoPipe],
  template: `
    {{ 'notif_center_push_notificationDeleted' | transloco }}
    <button type="button" (click)="undo()">{{ 'notif_center_push_undo' | transloco }}</button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: var(--spacing-2xl);
    }
    button {
      font-weight: 600;
      text-decoration: underline;
    }
  `,
})
export class UndoToastComponent {
  private readonly store = inject(InboxStore);
  private readonly toasts = inject(NotificationController);

  protected undo(): void {
    this.store.undoNotificationDeletion();
    void this.toasts.dismiss();
  }
}
