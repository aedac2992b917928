import type { Signal, WritableSignal } from '@angular/core';
import type { FormDescription, FormElement, FormPage } from './description/form-description';
import { FormType, styleClassOf } from './description/form-type';
import type { FormField, FormInformation } from './form-field';
import { mapElementToFieldConfig } from './mapping/map-element';
import { buttonMappingFor } from './mapping/mappings';
import { type CreateField, adoptField } from './mapping/own-mapping';
import { type PageButtons, getPageNavigationButtons } from './pages/page-buttons';
import type { PageProps } from './pages/page';
import type { SectionProps } from './pages/section-wrapper';

export interface BuildContext extends FormInformation {
  createField?: CreateField;
  activeSection: WritableSignal<number>;
  isModal: Signal<boolean>;
  validPages: Signal<boolean[]>;
  /** How many rows are drawn by now. */
  drawn: Signal<number>;
}

export const countRows = (pages: readonly FormPage[]): number => pages.reduce((count, { rows }) => count + rows.length, 0);

const LISTS = ['buttons', 'list', 'options', 'tooltips'] as const;

/** What isn't a list would only fail while the form is drawn, and take everything below with it. */
function checkLists(element: FormElement): void {
  for (const name of LISTS) {
    const list: unknown = element[name] ?? [];
    if (!Array.isArray(list) || list.includes(null)) throw new TypeError(`"${name}" is no readable list`);
  }
}

/** The root field of a form's first section, with its pages, their rows and the elements' fields below it. */
export function buildForm({ sections, script }: FormDescription, context: BuildContext): FormField {
  const buttonsOf = (page: FormPage): PageButtons => {
    const { submitButton, ...others } = getPageNavigationButtons(page);
    return buttonMappingFor(submitButton?.action, context.formType) ? others : { submitButton, ...others };
  };
  const { createField, isModal, drawn, warn } = context;
  const map = (element: FormElement): object | undefined => {
    if (!createField) return mapElementToFieldConfig(element, script, context);
    const field = createField(element);
    return field ? adoptField(field, context) : undefined;
  };
  /** An element that cannot be read costs the client this one field, not the form. */
  const toField = (element: FormElement): object | [] => {
    try {
      checkLists(element);
      return map(element) ?? [];
    } catch (error) {
      warn(`[ONBOARDING] ${element.type} ${element.name} cannot be shown`, error);
      return [];
    }
  };
  const pages = sections[0]?.pages ?? [];
  const buildPage = (page: FormPage, at: number): FormField => ({
    type: 'form-page',
    props: { ...buttonsOf(page), isModal, drawn, before: countRows(pages.slice(0, at)) } satisfies PageProps as object,
    fieldGroup: page.rows.map(({ elements }) => ({
      fieldGroup: elements.flatMap(toField),
    })),
  });
  return {
    wrappers: ['section-wrapper'],
    props: {
      activeSection: context.activeSection,
      cssClasses: styleClassOf(context.formType),
      isFinal: context.formType === FormType.CloseAccount,
      ...context.submit,
      validPages: context.validPages,
    } satisfies SectionProps as object,
    fieldGroup: pages.map((page, at) => buildPage(page, at) as object),
  };
}
