import { ButtonComponent } from '@wv/design-system/button';
import {
  ModalActionsDirective,
  ModalButtonAutosizeDirective,
  ModalCloseButtonComponent,
  ModalContentDirective,
  ModalHeaderDirective,
} from '@wv/design-system/modal';
import { DoneKeyDirective } from '@wv/domains/shared/ui';

/** For dialogs that stay open until their command has ended. */
export const DIALOG_PARTS = [
  ButtonComponent,
  DoneKeyDirective,
  ModalActionsDirective,
  ModalButtonAutosizeDirective,
  ModalCloseButtonComponent,
  ModalContentDirective,
  ModalHeaderDirective,
] as const;
