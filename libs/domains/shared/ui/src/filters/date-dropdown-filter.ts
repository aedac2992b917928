import { Component, booleanAttribute, computed, input, numberAttribute, signal } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { DropdownFilterComponent } from './dropdown-filter';
import { injectDateRange } from './periods';

const PERIODS = [
  { label: 'filters_oneWeek', value: 'week' },
  { label: 'filters_oneMonth', value: 'month' },
  { label: 'filters_oneYear', value: 'year' },
  { label: 'filters_custom', value: 'Custom', triggerDatePicker: true },
];

/** Narrows a list to the last week, month or year, or to a period of the client's own. */
@Component({
  selector: 'wv-date-dropdown-filter',
  imports: [DropdownFilterComponent],
  template: `
    <wv-dropdown-filter
      buttonLabel="velto_home_dashboard_timePeriod"
      [buttonTrigger]="buttonTrigger()"
      [data]="options()"
      (optionSelected)="chosen.set($event)"
    />
  `,
})
export class DateDropdownFilterComponent {
  readonly buttonTrigger = input(false, { transform: booleanAttribute });
  /** The period at the start: 0 week, 1 month, 2 year, 3 the client's own. */
  readonly defaultOptionIndex = input(0, { transform: numberAttribute });

  protected readonly options = computed(() =>
    PERIODS.map((period, at) => ({ ...period, defaultOption: at === this.defaultOptionIndex() })),
  );
  protected readonly chosen = signal('');
  /** First and last day, as "dd/MM/yyyy"; again when a new day begins. */
  readonly dateSelected = outputFromObservable(
    toObservable(injectDateRange(this.chosen)).pipe(filter((range) => range.length > 0)),
  );
}
