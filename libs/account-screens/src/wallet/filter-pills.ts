import { Component, input } from '@angular/core';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { ValueControl, provideValueControl } from '@wv/design-system/value-control';
import { TestIdDirective } from '@wv/domains/shared/ui';

/** Options of which at most one is chosen; pressing it again lets it go. */
@Component({
  selector: 'app-filter-pills',
  imports: [TabButtonComponent, TestIdDirective],
  template: `
    @for (pill of pills(); track pill.value) {
      <button
        wvIonTabButton
        type="button"
        [wvTestId]="pill.label"
        [active]="value() === pill.value"
        (click)="commit(value() === pill.value ? null : pill.value)"
      >
        {{ pill.label }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--spacing-md);
    }
  `,
  providers: [provideValueControl(FilterPillsComponent)],
})
export class FilterPillsComponent extends ValueControl<string | number | null> {
  /** With their texts in the client's language. */
  readonly pills = input.required<readonly { label: string; value: string | number }[]>();

  constructor() {
    super(null);
  }
}
