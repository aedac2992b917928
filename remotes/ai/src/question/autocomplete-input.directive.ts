import { Directive, effect, inject, input } from '@angular/core';
import { NgControl } from '@angular/forms';

/** A field that takes the title of the suggestion that was chosen for it. */
@Directive({ selector: '[aiAutocompleteInput]' })
export class AutocompleteInputDirective {
  readonly item = input<{ title: string } | null>();

  constructor() {
    const field = inject(NgControl, { self: true });
    effect(() => {
      const item = this.item();
      if (!item) return;
      field.control?.setValue(item.title);
      field.control?.markAsDirty(); // it still has to be sent
    });
  }
}
