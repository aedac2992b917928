import type { Type } from '@angular/core';
import { Validators } from '@angular/forms';
import type { ConfigOption, FieldType } from '@ngx-formly/core';
import { ActionButtonsGroupFieldComponent } from './actions/action-buttons-group.field';
import { CurrencyFieldComponent } from './currency/currency.field';
import type { FormFieldType } from './description/form-field-type';
import { CheckboxFieldComponent } from './fields/checkbox.field';
import { DateFieldComponent } from './fields/date.field';
import { DateRangeFieldComponent } from './fields/date-range.field';
import { DisabledCopiableFieldComponent } from './fields/disabled-copiable.field';
import { HiddenFieldComponent } from './fields/hidden.field';
import { HorizontalLineFieldComponent } from './fields/horizontal-line.field';
import { HtmlFieldComponent } from './fields/html.field';
import { InstructionsListFieldComponent } from './fields/instructions-list.field';
import { ListFieldComponent } from './fields/list.field';
import { MultiCheckboxFieldComponent } from './fields/multi-checkbox.field';
import { MultiLevelListFieldComponent } from './fields/multi-level-list.field';
import { MultiSelectFieldComponent } from './fields/multi-select.field';
import { ParagraphFieldComponent } from './fields/paragraph.field';
import { PasswordFieldComponent } from './fields/password.field';
import { PasswordWithConfirmationFieldComponent } from './fields/password-with-confirmation.field';
import { RadioBoxFieldComponent } from './fields/radio-box.field';
import { RadioButtonFieldComponent } from './fields/radio-button.field';
import { RadioOptionFieldComponent } from './fields/radio-option.field';
import { RadioWithImageFieldComponent } from './fields/radio-with-image.field';
import { SelectFieldComponent } from './fields/select.field';
import { SubmitButtonFieldComponent } from './fields/submit-button.field';
import { TextInfoFieldComponent } from './fields/text-info.field';
import { TextInputFieldComponent } from './fields/text-input.field';
import { TextareaFieldComponent } from './fields/textarea.field';
import { TitleFieldComponent } from './fields/title.field';
import { ToggleFieldComponent } from './fields/toggle.field';
import { PageComponent } from './pages/page';
import { RefusalWrapperComponent } from './pages/refusal-wrapper';
import { SectionWrapperComponent } from './pages/section-wrapper';
import { PhoneFieldComponent } from './phone/phone.field';

const components: Record<FormFieldType, Type<FieldType>> = {
  heading: TitleFieldComponent,
  paragraph: ParagraphFieldComponent,
  html: HtmlFieldComponent,
  list: ListFieldComponent,
  multi_level_list: MultiLevelListFieldComponent,
  instructions_list: InstructionsListFieldComponent,
  horizontal_divider: HorizontalLineFieldComponent,
  'text-info': TextInfoFieldComponent,
  disabled_copiable_text: DisabledCopiableFieldComponent,
  hidden_element_with_dependent_value: HiddenFieldComponent,
  text: TextInputFieldComponent,
  email: TextInputFieldComponent,
  textarea: TextareaFieldComponent,
  currency: CurrencyFieldComponent,
  phone: PhoneFieldComponent,
  password: PasswordFieldComponent,
  'password-with-confirmation': PasswordWithConfirmationFieldComponent,
  'searchable-select': SelectFieldComponent,
  'simple-select': SelectFieldComponent,
  multi_select: MultiSelectFieldComponent,
  multi_checkbox: MultiCheckboxFieldComponent,
  checkbox: CheckboxFieldComponent,
  toggle: ToggleFieldComponent,
  'radio-option': RadioOptionFieldComponent,
  'radio-button': RadioButtonFieldComponent,
  'radio-with-image': RadioWithImageFieldComponent,
  'radio-box': RadioBoxFieldComponent,
  date: DateFieldComponent,
  date_range: DateRangeFieldComponent,
  'submit-button': SubmitButtonFieldComponent,
  action_buttons_group: ActionButtonsGroupFieldComponent,
};

const withoutErrorArea = new Set<string>(['checkbox', 'toggle', 'radio-option', 'radio-button', 'radio-with-image', 'text-info']);

/** What the forms library shows each type of field with. */
export const FormFieldRegistry: ConfigOption = {
  types: [
    { name: 'form-page', component: PageComponent },
    ...Object.entries(components).map(([name, component]) => ({
      name,
      component,
      wrappers: withoutErrorArea.has(name) ? ['refusal'] : [],
    })),
  ],
  wrappers: [
    { name: 'section-wrapper', component: SectionWrapperComponent },
    { name: 'refusal', component: RefusalWrapperComponent },
  ],
  validators: [{ name: 'requiredTrue', validation: Validators.requiredTrue }],
};
