// Offered to applications that are built elsewhere; no page here needs these.
import { DocumentStatus, DocumentType, ValidationFlowId, ValidationStatus, kycWithPorCollection } from './validation';
import type { ClientValidationState } from './validation-schemas';

export { UserConfigurationsDataSchema, UserConfigurationsStoredSchema } from './user-configurations-api.service';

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

/** There is no separate proof of residence. */
export const thirdPartyOnly: readonly string[] = [
  ValidationFlowId.JumioOnly,
  ValidationFlowId.ShuftiProOnly,
  ValidationFlowId.SumSub,
];

export const oneStepValidation: readonly string[] = [...thirdPartyOnly, ...kycWithPorCollection];
