import { Component, input, output, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { OptionListComponent } from '../option-list';
import { injectTranslations } from '../translations';

export interface Suggestion {
  key: string;
  value: string;
}

/** Suggestions for a text field, which keeps the focus and passes on its keys. */
@Component({
  selector: 'wv-ion-autocomplete-overlay',
  imports: [OptionListComponent],
  template: `
    @if (options().length) {
      <wv-ion-option-list
        class="autocomplete-list"
        textField="value"
        [label]="label()"
        [options]="options()"
        [startsActive]="false"
        (picked)="selected.emit($event)"
      />
    } @else {
      <p role="status">{{ noResults() }}</p>
    }
  `,
  styleUrl: './autocomplete-overlay.css',
})
export class AutocompleteOverlayComponent {
  readonly options = input<readonly Suggestion[]>([]);
  readonly label = input('');
  readonly selected = output<Suggestion>();
  readonly list = viewChild(OptionListComponent);
  protected readonly noResults = toSignal(injectTranslations().noResultsFound, { initialValue: '' });
}
