const named = <const Names extends readonly string[]>(...names: Names) =>
  Object.fromEntries(names.map((name) => [name, name])) as { readonly [Name in Names[number]]: Name };

/** The whole of the client's verification. */
export const ValidationStatus = named('Started', 'NotStarted', 'WaitingForClarification', 'Validated', 'Rejected');
export type ValidationStatus = keyof typeof ValidationStatus;

export const DocumentType = named('Identity', 'Residence');
export type DocumentType = keyof typeof DocumentType;

/** One flow of it, identity or residence. */
export const DocumentStatus = named('Started', 'Pending', 'Uploaded', 'Received', 'Passed');
export type DocumentStatus = keyof typeof DocumentStatus;

export const ThirdPartyProvider = named('Jumio', 'ShuftiPro', 'SumSub');
export type ThirdPartyProvider = keyof typeof ThirdPartyProvider;

/** How the client is verified: by documents sent to the broker, or by an outside provider. POR is a proof of residence. */
export const ValidationFlowId = named(
  'StandardOnly',
  'StandardWithOtherDocument',
  'StandardOnlyWithPOI',
  'JumioOnly',
  'JumioWithPOR',
  'ShuftiProOnly',
  'ShuftiProWithPOR',
  'ShuftiProWithPORCollection',
  'SumSub',
  'SumSubWithPOR',
  'SumSubWithPORCollection',
);
export type ValidationFlowId = keyof typeof ValidationFlowId;

/** Every flow outside this list is run by an outside provider. */
export const standardProcess: readonly string[] = [
  ValidationFlowId.StandardOnly,
  ValidationFlowId.StandardWithOtherDocument,
  ValidationFlowId.StandardOnlyWithPOI,
];
export const jumioProvider: readonly string[] = [ValidationFlowId.JumioOnly, ValidationFlowId.JumioWithPOR];
/** A provider's flow that is neither here nor Jumio's is SumSub's. */
export const shuftiProProvider: readonly string[] = [
  ValidationFlowId.ShuftiProOnly,
  ValidationFlowId.ShuftiProWithPOR,
  ValidationFlowId.ShuftiProWithPORCollection,
];
/** The provider collects the proof of residence too. */
export const kycWithPorCollection: readonly string[] = [
  ValidationFlowId.ShuftiProWithPORCollection,
  ValidationFlowId.SumSubWithPORCollection,
];

/** A client whose flows all have one of these has uploaded everything. */
export const UPLOADED_STATUS: readonly DocumentStatus[] = [
  DocumentStatus.Received,
  DocumentStatus.Started,
  DocumentStatus.Passed,
];

/** Marketing segments of the client. */
export const Segment = { LowSpreads: 'low_spreads' } as const;
export type Segment = (typeof Segment)[keyof typeof Segment];
