import type { FormField } from '../form-field';

/** The text for an error of a field, or nothing where only the control itself knows one. */
export function resolveMessage(field: FormField, key: string, error: unknown): string | undefined {
  const { asyncValidators, validators, validation } = field;
  const found: unknown =
    asyncValidators?.[key]?.message ?? validators?.[key]?.message ?? validation?.messages?.[key] ?? textOf(error, key);
  return typeof found === 'function' ? String(found(error, field)) : (found as string | undefined);
}

function textOf(error: unknown, key: string): unknown {
  if (typeof error === 'string') return error;
  const members = (typeof error === 'object' && error ? error : {}) as Record<string, unknown>;
  return [members[key], members['message']].find((text) => typeof text === 'string');
}
