import type { EnvironmentProviders, Provider } from '@angular/core';
import type { ConfigOption } from '@ngx-formly/core';
import { CheckboxField } from '../../fields/checkbox.field';
import { LabelField } from '../../fields/display.fields';
import { listFields, provideOnlyFields } from '../../fields/provide';
import { TabsField } from './tabs.field';
import { TextareaField } from '../../fields/textarea.field';
import { TogglePromptField } from '../../fields/toggle-prompt.field';
import { ToggleField } from './toggle.field';
import { AlertField } from './alert.field';
import { BoxField } from './box.field';
import { ButtonToggleField, PillField } from './choice.fields';
import { DatepickerField } from './datepicker.field';
import { ImageUploaderField } from './image-uploader.field';
import { IncrementBoxField } from './increment-box.field';
import { InputField } from './input.field';
import { PasswordField } from './password.field';
import { PillsField } from './pills.field';
import { SearchField } from './search.field';
import { SelectField } from './select.field';
import { SliderField } from './slider.field';
import { StepperField } from './stepper.field';
import { SymbolsField } from './symbols.field';
import { TermsConditionsField } from './terms-conditions.field';
import { AddonsWrapper } from './wrappers/addons.wrapper';
import { ClearWrapper } from './wrappers/clear.wrapper';
import { DepositWrapper } from './wrappers/deposit.wrapper';
import { EmptyWrapper } from './wrappers/empty.wrapper';
import { HorizontalLabelWrapper, LabelWrapper } from './wrappers/label.wrappers';
import { MultipleErrorsWrapper } from './wrappers/multiple-errors.wrapper';
import { WvIonDropdownField } from './wv-ion-dropdown.field';
import { WvIonInputField } from './wv-ion-input.field';

/** The fields of the forms that we describe ourselves, by the names that the descriptions use. */
const types = {
  input: InputField,
  'wv-input': InputField,
  password: PasswordField,
  textarea: TextareaField,
  checkbox: CheckboxField,
  'terms-conditions': TermsConditionsField,
  toggle: ToggleField,
  'toggle-prompt': TogglePromptField,
  datepicker: DatepickerField,
  search: SearchField,
  select: SelectField,
  pill: PillField,
  pills: PillsField,
  'button-toggle': ButtonToggleField,
  'wv-ion-tabs': TabsField,
  'wv-ion-input': WvIonInputField,
  'wv-ion-dropdown': WvIonDropdownField,
  'increment-box': IncrementBoxField,
  slider: SliderField,
  label: LabelField,
  alert: AlertField,
};

/** What can stand around them. */
const wrappers = {
  empty: EmptyWrapper,
  addons: AddonsWrapper,
  label: LabelWrapper,
  'horizontal-label': HorizontalLabelWrapper,
  clear: ClearWrapper,
  'multiple-errors': MultipleErrorsWrapper,
  deposit: DepositWrapper,
};

/** What our own pages use. */
export const fields: ConfigOption = {
  types: listFields(types),
  wrappers: Object.entries(wrappers).map(([name, component]) => ({ name, component })),
};

/** Heavier ones, for `provideFields(moreFields)`. */
export const moreFields: ConfigOption = {
  types: listFields({
    'async-symbol-multiselect': SymbolsField,
    box: BoxField,
    'image-uploader': ImageUploaderField,
    stepper: StepperField,
  }),
};

/** For the screen that shows such a form, with the fields that it adds. */
export const provideFields = (...more: ConfigOption[]): (Provider | EnvironmentProviders)[] =>
  provideOnlyFields({}, fields, ...more);
