export const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** The error in the context of a record, rebuilt, since masking turns errors into plain records. */
export function rebuildError(record: unknown): Error | undefined {
  const context = isRecord(record) ? record['context'] : undefined;
  if (!isRecord(context) || !('message' in context) || !('stack' in context)) return undefined;

  const { message, stack, name, cause } = context;
  return Object.assign(new Error(String(message)), { stack }, name !== undefined && { name }, cause !== undefined && { cause });
}

/** For the calls of native plugins: a failure to log that became an entry of its own would fail again, for ever. */
export const ignoreFailure = () => undefined;
