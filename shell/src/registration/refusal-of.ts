import { HttpErrorResponse } from '@angular/common/http';

const texts = new Map([
  ['blacklistedEmail', 'registration_refused_email'],
  ['profileAlreadyExists', 'registration_refused_known'],
  ['tokenNotFound', 'registration_link_used'],
  ['tokenExpired', 'registration_link_expired'],
]);

/** Why a visitor could not become a client, as the key of a text. */
export function refusalOf(error: unknown): string {
  if (!(error instanceof HttpErrorResponse)) return 'registration_failed';
  return error.status === 0 ? 'log_in_no_connection' : (texts.get(error.error?.type) ?? 'registration_failed');
}
