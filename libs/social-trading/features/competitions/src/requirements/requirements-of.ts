import { HttpErrorResponse } from '@angular/common/http';
import type { CompetitionRequirementRow } from '@wv/social-trading/core/competitions';

/** What the gateway named when it refused an entry. */
export const requirementsOf = (error: unknown): readonly CompetitionRequirementRow[] =>
  (error instanceof HttpErrorResponse && error.error?.payload?.requirements) || [];
