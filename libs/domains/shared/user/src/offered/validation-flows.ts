import { ValidationFlowId, kycWithPorCollection } from '../validation';

/** There is no separate proof of residence. */
export const thirdPartyOnly: readonly string[] = [
  ValidationFlowId.JumioOnly,
  ValidationFlowId.ShuftiProOnly,
  ValidationFlowId.SumSub,
];

export const oneStepValidation: readonly string[] = [...thirdPartyOnly, ...kycWithPorCollection];
