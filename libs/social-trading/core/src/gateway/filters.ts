type Value = string | number | boolean;
export type Filter = Readonly<Record<string, Value | readonly Value[] | null | undefined>>;

const without = <Field>(record: Readonly<Record<string, Field>>, isEmpty: (value: unknown) => boolean) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => !isEmpty(value))) as Record<string, NonNullable<Field>>;

const isNothing = (value: unknown): boolean => value == null || value === '';

/** Leaves out what is null, absent, empty or zero. */
export const removeEmptyValues = <Field>(record: Readonly<Record<string, Field>>) =>
  without(record, (value) => isNothing(value) || value === 0);

export const removeEmptyValuesKeepZeros = <Field>(record: Readonly<Record<string, Field>>) => without(record, isNothing);
