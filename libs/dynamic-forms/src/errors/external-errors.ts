import { HttpErrorResponse } from '@angular/common/http';
import { type ErrorBody, isTargetedReasonArray, isTargetedReasonWithMessage } from '@wv/domains/shared/data-access';

/** The gateway's refusal of one answer. */
export interface ExternalFieldError {
  /** The element's name. */
  inputName: string;
  /** Whether the refused answer is taken out. */
  resetInput: boolean;
  /** Text by error key. */
  error: Record<string, string>;
}

/** Whether the gateway said why it refused. */
export const isHttpErrorWithBody = (error: unknown): error is HttpErrorResponse & { readonly error: ErrorBody } =>
  error instanceof HttpErrorResponse && typeof error.error === 'object' && error.error !== null && 'type' in error.error;

/** A refusal's reasons as errors of the fields that they name; none where the gateway gives no text. */
export const toExternalErrors = (reason: unknown): ExternalFieldError[] =>
  (isTargetedReasonArray(reason) ? reason : [])
    .filter(isTargetedReasonWithMessage)
    .map(({ target, message }) => ({ inputName: target, resetInput: false, error: { externalError: message } }));

/** The last text of a refusal's reasons, under the given error key. */
export function mapExternalErrorsToMessages(reason: unknown, key = 'externalError'): Record<string, string> | undefined {
  const message = isTargetedReasonArray(reason) ? reason.findLast((entry) => entry.message)?.message : undefined;
  return message ? { [key]: message } : undefined;
}
