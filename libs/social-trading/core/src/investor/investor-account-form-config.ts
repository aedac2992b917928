import type { AbstractControl } from '@angular/forms';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { FormDescription, FormElement, ValidationRule } from '@wv/dynamic-forms';

type Model = Record<string, unknown>;

/** The gateway's elements that this form shows, with their field types; all others are left out. */
const KINDS: Readonly<Record<string, { type: string; className: string } | undefined>> = {
  paragraph: { type: 'label', className: 'mb-1' },
  checkbox: { type: 'checkbox', className: 'mt-2' },
  toggle_prompt: { type: 'toggle-prompt', className: 'w-full flex flex-col h-full' },
  text: { type: 'wv-ion-input', className: 'col-span-full profile-username' },
};

const FITS: Readonly<Record<string, ((text: string, length: number) => boolean) | undefined>> = {
  minlength: (text, length) => text.length >= length,
  maxlength: (text, length) => text.length <= length,
};

/** The form of a new investor account, as fields of the social-trading kit. */
export class InvestorAccountFormConfig {
  fields: FormlyFieldConfig[];
  model: Model;

  constructor(private readonly description: FormDescription) {
    const fieldGroup = this.flatten().flatMap(createField);
    this.fields = [{ fieldGroupClassName: 'flex flex-[1] flex-col justify-center gap-2', fieldGroup }];
    this.model = Object.fromEntries(fieldGroup.map(({ name, defaultValue }) => [name, defaultValue]));
  }

  static create(description: FormDescription): InvestorAccountFormConfig {
    return new InvestorAccountFormConfig(description);
  }

  /** With another configuration, the copy has that one's fields and answers. */
  clone(other: InvestorAccountFormConfig = this): InvestorAccountFormConfig {
    const copy = new InvestorAccountFormConfig(this.description);
    copy.fields = new InvestorAccountFormConfig(other.description).fields;
    copy.model = structuredClone(other.model);
    return copy;
  }

  flatten(): FormElement[] {
    const rows = this.description.sections.flatMap(({ pages }) => pages.flatMap((page) => page.rows));
    return rows.flatMap(({ elements }) => elements);
  }
}

/** The field of one element, or none. */
export function createField(element: FormElement): FormlyFieldConfig[] {
  const kind = KINDS[element.type];
  if (!kind) return [];
  const { name, value, label, text, required = false, disabled = false, js_visibility } = element;
  const field: FormlyFieldConfig = {
    key: name,
    name,
    defaultValue: value,
    ...kind,
    ...(element.type === 'checkbox' && { wrappers: [] }),
    props: {
      appearance: 'fill',
      bypassTranslation: true,
      color: 'warn',
      containerClass: 'text-base',
      required,
      disabled,
      label: label || text,
      placeholder: label || text,
      title: text,
      buttonSize: '40',
      footer: true, // without it, no field says what is wrong
      ...(element.type === 'paragraph' && { titleClass: 'font-normal' }),
    },
    validators: {
      required: { expression: (control: AbstractControl) => !required || !!control.value, message: 'required' },
      ...lengthsOf(rulesOf(element)),
    },
  };
  const sources = js_visibility?.depends_on_fields ?? [];
  const isShown = (model: Model = {}) => sources.includes(name ?? '') || sources.every((source) => !!model[source]);
  if (js_visibility) field.expressions = { hide: ({ model }) => !isShown(model) };
  return [field];
}

const rulesOf = ({ validations = [] }: FormElement): readonly ValidationRule[] =>
  Array.isArray(validations) ? validations : (validations.default ?? []);

const lengthsOf = (rules: readonly ValidationRule[]) =>
  Object.fromEntries(
    rules.flatMap(({ name, value, message }) => {
      const fits = FITS[name];
      const expression = ({ value: text }: AbstractControl) => !text || !!fits?.(String(text), Number(value));
      return fits ? [[name, { expression, message }]] : [];
    }),
  );
