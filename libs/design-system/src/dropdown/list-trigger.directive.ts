import { Directive, ElementRef, inject } from '@angular/core';
import { FieldOptionsDirective } from '../field';
import { ValueControl } from '../value-control';
import { ChoiceOptionsDirective } from './choice-options.directive';

const keys = ['Enter', ' ', 'ArrowDown', 'ArrowUp'];

/** The part of a field that opens its list, by click and by key. */
@Directive({
  selector: '[wvIonListTrigger]',
  host: {
    role: 'combobox',
    'aria-haspopup': 'listbox',
    '[attr.tabindex]': 'control.disabled() ? -1 : 0',
    '[attr.aria-labelledby]': 'choice.labelId + " " + choice.valueId',
    '[attr.aria-expanded]': 'choice.open()',
    '[attr.aria-controls]': 'choice.open() ? choice.listId : null',
    '[attr.aria-disabled]': 'control.disabled() || null',
    '[attr.aria-required]': 'choice.required() || null',
    '[attr.aria-invalid]': 'control.isWrong() || null',
    '[attr.aria-describedby]': 'control.describe(field.footer())',
    '(click)': 'toggle()',
    '(keydown)': 'takeKey($event)',
  },
})
export class ListTriggerDirective {
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected readonly choice = inject(ChoiceOptionsDirective);
  protected readonly control = inject<ValueControl<unknown>>(ValueControl);
  protected readonly field = inject(FieldOptionsDirective);

  protected toggle(): void {
    if (!this.control.disabled()) this.choice.open.update((open) => !open);
  }

  protected takeKey(event: KeyboardEvent): void {
    // Buttons inside, such as those of chips, have keys of their own.
    if (event.target !== this.element || !keys.includes(event.key)) return;
    event.preventDefault();
    this.toggle();
  }
}
