import { Directive } from '@angular/core';

/** Keys that edit or lead elsewhere: all with a name of several letters, and every shortcut. */
const isEditing = ({ key, altKey, ctrlKey, metaKey }: KeyboardEvent) => altKey || ctrlKey || metaKey || key.length > 1;

/** Lets nothing but whole digits be typed. Our own fields have masks. */
@Directive({ selector: 'input[lpOnlyDecimals], wv-ion-input[lpOnlyDecimals]', host: { '(keydown)': 'filter($event)' } })
export class OnlyDecimalsDirective {
  protected filter(event: KeyboardEvent): void {
    if (!isEditing(event) && !/\d/.test(event.key)) event.preventDefault();
  }
}

/** After a lone zero, only a point can be typed. */
@Directive({ selector: 'input[lpNoLeadingZero], wv-ion-input[lpNoLeadingZero]', host: { '(keydown)': 'filter($event)' } })
export class NoLeadingZeroDirective {
  protected filter(event: KeyboardEvent): void {
    const { value } = event.target as HTMLInputElement;
    if (!isEditing(event) && value === '0' && event.key !== '.') event.preventDefault();
  }
}
