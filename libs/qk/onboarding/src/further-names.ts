// Offered to applications that are built elsewhere; no page here needs these.
import type { FormlyFieldConfig } from '@ngx-formly/core';
import type { OnboardingPage } from './elements/element';
import { mapPageToFormFields } from './map-pages';

export * from './elements/choices';
export * from './elements/date-picker';
export { OnboardingParagraphStyle } from './elements/element';
export * from './elements/password';
export * from './elements/texts';
export * from './elements/typed';
export * from './map-pages';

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
