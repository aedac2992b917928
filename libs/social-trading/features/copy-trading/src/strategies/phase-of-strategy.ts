import type { Resource } from '@angular/core';
import { isNotFound } from '@wv/core/data-access';
import { type Phase, phaseOfResource } from '@wv/domains/shared/data-access';

/** "loaded" without a record: the strategy is gone. */
export const phaseOfStrategy = (record: Resource<unknown>): Phase =>
  isNotFound(record.error()) ? 'loaded' : phaseOfResource(record);
