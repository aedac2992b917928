import { harmless } from './harmless';

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** The error in the context of a record, rebuilt, since masking turns errors into plain records. */
export function rebuildError(record: unknown): Error | undefined {
  const context = isRecord(record) ? record['context'] : undefined;
  if (!isRecord(context) || !('message' in context) || !('stack' in context)) return undefined;

  const { message, stack, name, cause } = context;
  return Object.assign(new Error(String(message)), { stack }, name !== undefined && { name }, cause !== undefined && { cause });
}

/** The record as a monitoring service takes it: flat, with the context as JSON text, and without names and figures. */
export function describeRecord(record: unknown): Record<string, unknown> {
  if (!isRecord(record)) return record === undefined ? {} : { errorDetails: JSON.stringify(harmless(record)) };
  const { project, revision, ...rest } = record;
  return {
    ...(Object.keys(rest).length > 0 && { errorDetails: JSON.stringify(harmless(rest)) }),
    ...(project !== undefined && { project }),
    ...(revision !== undefined && { revision }),
  };
}

/** For the calls of native plugins: a failure to log that became an entry of its own would fail again, for ever. */
export const ignoreFailure = () => undefined;
