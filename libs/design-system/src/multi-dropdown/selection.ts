import { readField } from '../option-list';

/** The part of an option that the form receives. */
export const toFormValue = (option: unknown, valueField?: string): unknown =>
  valueField && typeof option !== 'string' ? readField(option, valueField) : option;

/**
 * The options behind a form's value, in their own order. `known` are those chosen so far: options that are gone from the list,
 * say after a search on the gateway, stay chosen.
 */
export function selectOptions(
  value: unknown,
  options: readonly unknown[],
  valueField?: string,
  known: readonly unknown[] = [],
): readonly unknown[] {
  if (value == null || value === '') return [];
  if (!Array.isArray(value)) throw new Error(`Expected a list of chosen options, got ${JSON.stringify(value)}`);
  if (!options.length && !known.length) return [];
  if (!valueField || typeof options[0] === 'string') return value;

  const wanted = new Set<unknown>(value);
  const take = (option: unknown) => wanted.delete(readField(option, valueField));
  const present = options.filter(take);
  return [...known.filter(take), ...present];
}
