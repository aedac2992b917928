import { inject } from '@angular/core';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';
import { CommunityModalService } from './community-modal.service';

/** Returns a function that tells the client that the device keeps its camera or its pictures from us. */
export function injectPermissionError() {
  const modals = inject(CommunityModalService);
  const inputs = {
    title: 'community_general_error',
    content: 'community_general_error_permission',
    discardButtonName: 'community_general_understand',
    showCancelButton: false,
  };
  const cssClass = ['wv-dialog', 'backdrop-background-modal'];
  return () => modals.openModal(ConfirmationDialogComponent, 'confirmation-dialog', inputs, false, { cssClass }, true);
}
