/** Fields that tell who a client is, open an account or show money. */
const PRIVATE = /^(unhashed_)?email$|^(first|last)_name$|^country$|^postal_code$|phone|token|password|amount|balance/i;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** What may leave for an outside service: a copy without them, at any depth. */
export const withoutPrivateFields = (record: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(
    Object.entries(record)
      .filter(([name]) => !PRIVATE.test(name))
      .map(([name, value]) => [name, isRecord(value) ? withoutPrivateFields(value) : value]),
  );
