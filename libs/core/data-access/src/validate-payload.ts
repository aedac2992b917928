import { inject } from '@angular/core';
import { type OperatorFunction, concatMap, EMPTY, of } from 'rxjs';
import * as z from 'zod/mini';
import { Logger } from './logging/logger';

/** Lets only payloads of the declared shape pass; the others are logged and dropped. Needs an injection context. */
export function validatePayload<Schema extends z.core.$ZodType>(schema: Schema): OperatorFunction<unknown, z.output<Schema>> {
  const logger = inject(Logger);
  return concatMap((payload) => {
    const result = z.safeParse(schema, payload);
    if (result.success) return of(result.data);
    logger.warn('[CORE][BroadcastChannelMessagesController] Invalid payload received', result);
    return EMPTY;
  });
}
