import { ElementType } from '../description/element-type';
import { DynamicPageAction, type FormPage } from '../description/form-description';

export interface PageButton {
  action: string;
  label: string;
  mobileSize?: string;
  desktopSize?: string;
}

export interface PageButtons {
  nextButton?: PageButton;
  previousButton?: PageButton;
  submitButton?: PageButton;
}

const buttonTypes: readonly string[] = [ElementType.Button, ElementType.SecondaryButton];

/** The last row of a page holds its buttons. */
export function getPageNavigationButtons({ rows }: FormPage): PageButtons {
  const buttons = (rows?.at(-1)?.elements ?? [])
    .filter(({ type }) => buttonTypes.includes(type))
    .map(({ action = '', label = '', mobileSize, desktopSize }): PageButton => ({ action, label, mobileSize, desktopSize }));
  const find = (action: DynamicPageAction) => buttons.find((button) => button.action.toLowerCase() === action);
  return {
    nextButton: find(DynamicPageAction.Next),
    previousButton: find(DynamicPageAction.Previous),
    submitButton: find(DynamicPageAction.Submit),
  };
}
