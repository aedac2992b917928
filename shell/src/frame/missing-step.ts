import { inject } from '@angular/core';
import { MissingStepService } from '@wv/documents';
import type { EligibilityFlagAction } from '@wv/domains/shared/user';

export const offerStep = (action: EligibilityFlagAction): void => void inject(MissingStepService).offer(action);
