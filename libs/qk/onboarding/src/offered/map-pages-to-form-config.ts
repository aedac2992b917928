import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { OnboardingPage } from './element';
import { mapPageToFormFields } from './map-pages';

/** The fields of an onboarding form, a group for each page. */
export const mapPagesToFormConfig = (pages: readonly OnboardingPage[], script: string): FormlyFieldConfig[] => [
  {
    wrappers: ['field-wrapper'],
    fieldGroup: pages.map((page) => ({
      fieldGroup: mapPageToFormFields(page, script),
      fieldGroupClassName: 'onboarding-form-field-group',
      props: { submitButtonText: page.main_button_title },
    })),
  },
];
