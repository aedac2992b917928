import { HttpErrorResponse } from '@angular/common/http';

/** What the gateway calls its refusal; empty after a lost connection. */
export const refusalTypeOf = (error: unknown): string => (error instanceof HttpErrorResponse && error.error?.type) || '';
