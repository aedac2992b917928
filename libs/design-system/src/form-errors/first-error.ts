import { isDevMode } from '@angular/core';
import type { ValidationErrors } from '@angular/forms';
import { type ErrorMessages, WV_ERROR_MESSAGES, formatFirstError } from './error-message';

/** The message of the first error, empty if there is no text for it; null without an error. */
export function readFirstError(errors: ValidationErrors | null, messages?: ErrorMessages): string | null {
  if (!errors) return null;
  try {
    return formatFirstError(errors, { ...WV_ERROR_MESSAGES, ...messages });
  } catch (slip) {
    if (isDevMode()) console.error(slip);
    return '';
  }
}
