import { HttpErrorResponse } from '@angular/common/http';
import type { Resource } from '@angular/core';
import { type Phase, phaseOfResource } from '@wv/domains/shared/data-access';

/** There is no such strategy, or not any more: an answer, and no failure. */
export const isGone = (error: unknown): boolean => error instanceof HttpErrorResponse && error.status === 404;

/** "loaded" without a record: the strategy is gone. */
export const phaseOfStrategy = (record: Resource<unknown>): Phase =>
  isGone(record.error()) ? 'loaded' : phaseOfResource(record);
