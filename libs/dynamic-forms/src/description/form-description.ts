import * as z from 'zod/mini';
import type { ElementType } from './element-type';

/** What a button does to the form. */
export const DynamicPageAction = { Next: 'next', Previous: 'previous', Submit: 'submit' } as const;
export type DynamicPageAction = (typeof DynamicPageAction)[keyof typeof DynamicPageAction];

/** The icon after a word that explains itself; any other text gives a question mark. */
export const TooltipIcon = { Alert: 'alert', Info: 'info', Empty: 'empty' } as const;
export type TooltipIcon = (typeof TooltipIcon)[keyof typeof TooltipIcon];

export const DatePickerMaskPattern = { DEFAULT: '00/00/0000' } as const;
export type DatePickerMaskPattern = (typeof DatePickerMaskPattern)[keyof typeof DatePickerMaskPattern];

export interface FormOption {
  /** What is stored and sent. */
  key: string;
  /** What is shown. */
  value: string;
  /** A country's name beside its calling code. */
  label?: string;
  description?: string;
  iconUrl?: string;
  flagIcon?: string;
}

export interface ValidationRule {
  name: string;
  value?: string | number | null;
  message?: string;
}

/** A method of the form's script, run whenever one of the named answers changes. */
export interface ScriptHook {
  method: string;
  depends_on_fields: string[];
  trigger_fields?: string[];
  trigger_method?: string;
}

export interface TooltipRecord {
  name: string;
  title?: string;
  subtitle: string;
  icon?: string;
}

export interface Instruction {
  label: string;
  value: string;
  style?: string;
  icon?: string;
  printable?: boolean;
  copyToClipboard?: boolean;
}

export interface FormAction {
  code: string;
  label?: string;
  data?: unknown;
  buttonType?: string;
  level?: string;
}

/** One piece of a form; which keys count depends on its type. */
export interface FormElement {
  type: ElementType | (string & {});
  name?: string;
  value?: unknown;
  label?: string;
  required?: boolean;
  disabled?: boolean;
  sendIfHidden?: boolean;
  validations?: ValidationRule[] | { default?: ValidationRule[] };
  placeholder?: string;
  keyboard_type?: string;
  input_mode?: string;
  mobileSize?: string;
  desktopSize?: string;
  options?: FormOption[];
  searchable?: boolean;
  options_header?: string;
  tooltips?: TooltipRecord[];
  allowJSValueTriggerJSDependency?: boolean;
  keepUntouchedOnJSChanges?: boolean;
  is_expanded?: boolean;
  max_length?: number;
  bullet_validations?: Omit<ValidationRule, 'name'>[];
  text?: string;
  subtitle?: string | { value?: string };
  sub_heading?: string;
  style?: string;
  list?: unknown[];
  date_min?: string;
  date_max?: string;
  map_to?: string;
  decimals?: number;
  decimalCharacter?: string;
  desktopRows?: number;
  mobileRows?: number;
  resize?: string;
  country_calling_code?: { name: string; value?: string; options?: FormOption[] };
  phone_number?: { name: string; value?: string };
  action?: string;
  buttons?: FormAction[];
  printButton?: { label: string; hidden?: boolean };
  js_value?: ScriptHook;
  js_options?: ScriptHook;
  js_disabled?: ScriptHook;
  js_label?: ScriptHook;
  js_visibility?: ScriptHook;
}

export interface FormRow {
  elements: FormElement[];
}
export interface FormPage {
  rows: FormRow[];
}

/** A form as the gateway describes it. */
export interface FormDescription {
  sections: { pages: FormPage[] }[];
  /** Defines the methods that the elements' hooks name. */
  script?: string;
}

/** Some gateways write null for what an element doesn't have. */
const elementSchema = z.pipe(
  z.looseObject({ type: z.string() }),
  z.transform((element) => Object.fromEntries(Object.entries(element).filter(([, value]) => value !== null))),
);
const pageSchema = z.looseObject({ rows: z.array(z.looseObject({ elements: z.array(elementSchema) })) });

/** For the answer of a form's address, which has no envelope. */
export const formDescriptionSchema = z
  .looseObject({
    sections: z.array(z.looseObject({ pages: z.array(pageSchema) })),
    script: z.nullish(z.string()),
  })
  .check(
    z.describe('Form description'),
    // Nobody should wait on an empty page for a form that never comes.
    z.refine(({ sections }) => sections[0]?.pages.some(({ rows }) => rows.length)),
  ) as unknown as z.ZodMiniType<FormDescription>;
