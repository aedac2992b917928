import { Component, booleanAttribute, computed, input, numberAttribute, output } from '@angular/core';
import { DropdownFilterComponent } from './dropdown-filter';
import { getDateForPeriod, getDateRange } from './periods';

/** Narrows a list to the last week, month or year, or to a period of the client's own. */
@Component({
  selector: 'wv-date-dropdown-filter',
  imports: [DropdownFilterComponent],
  template: `
    <wv-dropdown-filter
      buttonLabel="velto_home_dashboard_timePeriod"
      [buttonTrigger]="buttonTrigger()"
      [data]="options()"
      (optionSelected)="dateSelected.emit(getDateRange($event))"
    />
  `,
})
export class DateDropdownFilterComponent {
  readonly buttonTrigger = input(false, { transform: booleanAttribute });
  /** The period at the start: 0 week, 1 month, 2 year, 3 the client's own. */
  readonly defaultOptionIndex = input(0, { transform: numberAttribute });
  /** First and last day, as "dd/MM/yyyy". */
  readonly dateSelected = output<string[]>();

  protected readonly getDateRange = getDateRange;
  protected readonly options = computed(() =>
    this.periods.map((period, at) => ({ ...period, defaultOption: at === this.defaultOptionIndex() })),
  );
  private readonly periods = [
    { label: 'filters_oneWeek', value: getDateForPeriod('week') },
    { label: 'filters_oneMonth', value: getDateForPeriod('month') },
    { label: 'filters_oneYear', value: getDateForPeriod('year') },
    { label: 'filters_custom', value: 'Custom', triggerDatePicker: true },
  ];
}
