import { DocumentStatus, DocumentType, ValidationFlowId, ValidationStatus } from '../validation';
import type { ClientValidationState } from '../validation-schemas';

/** For a client who hasn't started. */
export const INITIAL_VALIDATION_STATUS: ClientValidationState = {
  flows: [
    { status: DocumentStatus.Pending, type: DocumentType.Identity, documents: [] },
    { status: DocumentStatus.Pending, type: DocumentType.Residence, documents: [] },
  ],
  flowId: ValidationFlowId.StandardOnly,
  status: ValidationStatus.NotStarted,
  auto: false,
};
