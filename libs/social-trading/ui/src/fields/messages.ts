import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { FormlyConfig, type FormlyFieldConfig } from '@ngx-formly/core';

type Message = ReturnType<FormlyConfig['getValidatorMessage']>;

/** For errors of which the description says nothing. */
const usual: Record<string, string> = {
  required: 'field_required',
  min: 'field_min',
  max: 'field_max',
  minLength: 'field_min_length',
  maxLength: 'field_max_length',
  imageUnsupported: 'validationMessages.allowedFormats',
  imageMaxSize: 'validationMessages.imageMaxSize',
  imageMinDimensions: 'validationMessages.imageMinDimensions',
};

/** 2,480 rather than 2480. */
const withGroups = (error: object) =>
  Object.fromEntries(
    Object.entries(error).map(([name, value]) => [name, typeof value === 'number' ? value.toLocaleString('en') : value]),
  );

/** Knows our texts for the usual errors, and makes no component only to read its default options: ours have none. */
@Service({ autoProvided: false })
export class FieldConfig extends FormlyConfig {
  private readonly texts = inject(TranslocoService);

  override resolveFieldTypeRef(): never {
    return null as never;
  }

  override getValidatorMessage(name: string): Message {
    const text = super.getValidatorMessage(name);
    if (text || !Object.hasOwn(usual, name)) return text;
    return (error: object) => this.texts.translate(usual[name], withGroups(error));
  }
}

/** The text for the first error of a field, by the error's name. */
export function messageOf(field: FormlyFieldConfig, config: FormlyConfig): Record<string, string> {
  const { formControl, asyncValidators, validators, validation } = field;
  const [found] = Object.entries(formControl?.errors ?? {}) as [string, unknown][];
  if (!found) return {};
  const [name, error] = found;
  const own = typeof error === 'object' && error && 'message' in error ? error.message : undefined;
  const message: unknown =
    asyncValidators?.[name]?.message ??
    validators?.[name]?.message ??
    validation?.messages?.[name] ??
    own ??
    config.getValidatorMessage(name);
  return { [name]: String((typeof message === 'function' ? message(error, field) : message) ?? '') };
}
