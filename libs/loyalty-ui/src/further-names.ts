// Offered to applications that are built elsewhere; no page here needs these.
import { Component, Directive, input } from '@angular/core';
import { SidebarHeaderComponent as PanelHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';

/** The parts of a benefit's description. */
export const SectionEnum = { Header: 'header', Card: 'card', Step: 'step', Faq: 'faq', Footer: 'footer' } as const;

export const BenefitType = { Benefit: 'Benefit', Marketplace: 'MarketplaceReward' } as const;

/** The head of a panel page. */
@Component({
  selector: 'lp-sidebar-header',
  imports: [PanelHeaderComponent],
  template: '<wv-sidebar-header [title]="title()" />',
})
export class SidebarHeaderComponent {
  /** Already translated. */
  readonly title = input.required<string>();
}

/** Keys that edit or lead elsewhere: all with a name of several letters, and every shortcut. */
const isEditing = ({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) => altKey || ctrlKey || metaKey || key.length > 1;

/** Lets nothing but whole digits be typed. Our own fields have masks. */
@Directive({ selector: 'input[lpOnlyDecimals]', host: { '(keydown)': 'filter($event)' } })
export class OnlyDecimalsDirective {
  protected filter(event: KeyboardEvent): void {
    if (!isEditing(event) && !/\d/.test(event.key)) event.preventDefault();
  }
}

/** After a lone zero, only a point can be typed. */
@Directive({ selector: 'input[lpNoLeadingZero]', host: { '(keydown)': 'filter($event)' } })
export class NoLeadingZeroDirective {
  protected filter(event: KeyboardEvent): void {
    const { value } = event.target as HTMLInputElement;
    if (!isEditing(event) && value === '0' && event.key !== '.') event.preventDefault();
  }
}

/**
 * The first or the last moment of a day such as "05/03/2026", for the gateway.
 * @param local In the device's time zone; else without any, as in "2026-03-05T00:00:00.000".
 */
export function convertDateStringToISO(text: string, local = true, endOfDay = false): string {
  if (!text) return '';
  const moment = `${text.split('/').reverse().join('-')}T${endOfDay ? '23:59:59.999' : '00:00:00.000'}`;
  return local ? new Date(moment).toISOString() : moment;
}
