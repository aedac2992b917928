/** How the second factor reaches the client. */
export const MFAType = { Email: 'EMAIL', Application: 'APPLICATION', Sms: 'SMS' } as const;
export type MFAType = (typeof MFAType)[keyof typeof MFAType];
