import { Component } from '@angular/core';
import { DateDropdownFilterComponent } from './date-dropdown-filter';
import { getDateForPeriod } from './periods';
import { TabFiltersComponent } from './tab-filters';

@Component({
  selector: 'wv-filters-gallery',
  imports: [DateDropdownFilterComponent, TabFiltersComponent],
  template: `
    <div class="grid">
      <wv-date-dropdown-filter />
      <wv-date-dropdown-filter buttonTrigger defaultOptionIndex="1" />
    </div>
    <wv-tab-filters buttonLabel="Period" [data]="periods" />
  `,
})
export default class FiltersGallery {
  protected readonly periods = [
    { label: 'filters_custom', value: 'Custom', triggerDatePicker: true },
    { label: 'filters_oneYear', value: getDateForPeriod('year') },
    { label: 'filters_oneMonth', value: getDateForPeriod('month') },
    { label: 'filters_oneWeek', value: getDateForPeriod('week'), defaultOption: true },
  ];
}
