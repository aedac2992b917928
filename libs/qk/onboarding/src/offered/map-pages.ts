import type { FormlyFieldConfig } from '@ngx-formly/core';
import { mapToCheckboxField, mapToPromptField, mapToRadioButtonField, mapToSelectFormField } from './choices';
import { mapToDatePicker } from './date-picker';
import type { Mapper, OnboardingElement, OnboardingPage } from './element';
import { mapToPasswordField } from './password';
import { mapToHtmlField, mapToParagraphField, mapToTitleFormField } from './texts';
import { mapToEmailField, mapToPhoneField, mapToTextField } from './typed';

const mappers = new Map<string, Mapper>([
  ['title', mapToTitleFormField],
  ['select', mapToSelectFormField],
  ['password', mapToPasswordField],
  ['checkbox', mapToCheckboxField],
  ['email', mapToEmailField],
  ['paragraph', mapToParagraphField],
  ['html', mapToHtmlField],
  ['date_picker', mapToDatePicker],
  ['text', mapToTextField],
  ['radio_button', mapToRadioButtonField],
  ['phone', mapToPhoneField],
  ['toggle_prompt', mapToPromptField],
]);

/** Nothing for a type of element that is not known. */
export const mapToFormField = (element: OnboardingElement, script: string): FormlyFieldConfig | undefined =>
  mappers.get(element.type)?.(element, script);

export const mapPageToFormFields = ({ rows = [] }: OnboardingPage, script: string): FormlyFieldConfig[] =>
  rows.flatMap(({ elements }) => elements.flatMap((element) => mapToFormField(element, script) ?? []));
