import { hasChanged } from './answers';
import { FormFieldType } from './description/form-field-type';
import type { FormField } from './form-field';

const isSame = (one: unknown, other: unknown): boolean => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);

/**
 * Gives all fields that the client hasn't touched what they come with by now, if the answer to one of their questions has been
 * changed elsewhere.
 * @param latest The fields of the same form, as it is described now.
 * @returns The fields whose answers are new.
 */
export function renewAnswers(fields: readonly FormField[], latest: readonly FormField[]): readonly FormField[] {
  const answers = new Map(latest.map(({ name, defaultValue }): [unknown, unknown] => [name, defaultValue]));
  const renewed = fields.filter((field) => {
    // What a script has filled in follows from the answers here, though the gateway may have kept an earlier result.
    const isUntouched = !!field.formControl?.pristine && !hasChanged(field);
    return isUntouched && answers.has(field.name) && !isSame(answers.get(field.name), field.defaultValue);
  });
  if (renewed.every(({ type }) => type === FormFieldType.HiddenElementWithDependentValue)) return [];
  for (const field of renewed) {
    field.defaultValue = answers.get(field.name);
    field.formControl?.setValue(field.defaultValue);
  }
  return renewed;
}
