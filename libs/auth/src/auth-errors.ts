import { HttpErrorResponse } from '@angular/common/http';

const refusal = (status: number, type: string) => (error: unknown) =>
  error instanceof HttpErrorResponse && error.status === status && error.error?.type === type;

export const isInvalidCredentialsError = refusal(400, 'failedToLoginUser');
/** The e-mail address belongs to several brands: the log-in may be repeated with one of them named. */
export const isMultipleBrandsError = refusal(409, 'multipleBrandNames');
export const isIncompatibleDomainsError = refusal(400, 'incompatibleDomains');
