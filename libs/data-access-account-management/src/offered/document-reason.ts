/** What an uploaded document is for. */
export const DocumentReason = { VALIDATION: 'validation' } as const;
export type DocumentReason = (typeof DocumentReason)[keyof typeof DocumentReason];
