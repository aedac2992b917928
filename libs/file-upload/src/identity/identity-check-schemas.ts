import * as z from 'zod/mini';

const common = {
  initSucceeded: z.boolean(),
  initErrors: z.nullable(z.string()),
  kycSaveSucceeded: z.boolean(),
  kycSaveErrors: z.nullable(z.string()),
};

const PageSchema = z.object({ ...common, transactionReference: z.string(), redirectUrl: z.string() });
const CodeSchema = z.object({ ...common, userReference: z.string(), shortCode: z.string(), closeView: z.boolean() });

/** The provider is reached by the address of its page, or by a short code. */
export const CheckStartSchema = z.union([PageSchema, CodeSchema]).check(z.describe('CheckStart'));

/** What a screen needs to lead the client through the check. */
export interface StartedCheck {
  iframeUrl?: string;
  shordCode?: string;
  initSucceeded: boolean;
  kycSaveSucceeded: boolean;
}

export function toStartedCheck(answer: z.output<typeof CheckStartSchema>): StartedCheck {
  const { initSucceeded, kycSaveSucceeded } = answer;
  const way = 'redirectUrl' in answer ? { iframeUrl: answer.redirectUrl } : { shordCode: answer.shortCode };
  return { ...way, initSucceeded, kycSaveSucceeded };
}
