import { escapeMarkup } from '../safe-doors';

/** Marks the parameters of a text to be shown in a CSS class. The text then has to be rendered as markup. */
export const applyClassToProperties = <Name extends string>(
  parameters: Record<Name, string | number>,
  className: string,
): Record<Name, string> =>
  Object.fromEntries(
    Object.entries(parameters).map(([name, value]) => [
      name,
      `<span class="${escapeMarkup(className)}">${escapeMarkup(String(value))}</span>`,
    ]),
  ) as Record<Name, string>;
