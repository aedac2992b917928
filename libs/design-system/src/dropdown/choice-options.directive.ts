import { _IdGenerator } from '@angular/cdk/a11y';
import { Directive, booleanAttribute, inject, input } from '@angular/core';

/** The inputs that the fields with a list of options have in common; their panel reads them here. */
@Directive()
export class ChoiceOptionsDirective {
  /** Texts or records, in display order. */
  readonly data = input.required<readonly unknown[]>();
  /** The property of a record that the form receives; without it, the record itself. */
  readonly valueField = input<string>();
  /** The property by which a record is shown and found. */
  readonly textField = input<string>();
  /** The property that holds the address of a picture. */
  readonly iconField = input<string>();
  readonly isSearchEnabled = input(false, { transform: booleanAttribute });
  /** Also next to the field; a sheet always has its header. */
  readonly showOptionsHeader = input(false, { transform: booleanAttribute });
  readonly optionsHeaderText = input<string>();
  readonly optionTextOverflow = input(false, { transform: booleanAttribute });
  readonly panelClass = input<string | string[]>([]);
  /** "auto" is the field's own width, a number is pixels. */
  readonly panelWidth = input<number | string>('auto');
  /** Pixels between the field and the panel. */
  readonly offsetY = input(8);
  readonly required = input(false, { transform: booleanAttribute });

  readonly listId = inject(_IdGenerator).getId('wv-ion-dropdown-list-');
}

/** For the `hostDirectives` of such a field. */
export const choiceInputs = [
  'data',
  'valueField',
  'textField',
  'iconField',
  'isSearchEnabled',
  'showOptionsHeader',
  'optionsHeaderText',
  'optionTextOverflow',
  'panelClass',
  'panelWidth',
  'offsetY',
  'required',
];
