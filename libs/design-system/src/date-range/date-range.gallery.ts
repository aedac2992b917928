import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DateRangePickerComponent } from './date-range';

@Component({
  selector: 'wv-date-range-gallery',
  imports: [DateRangePickerComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      <wv-ion-date-range-picker label="Employment" startPlaceholder="From" endPlaceholder="To" />
      <wv-ion-date-range-picker size="48" label="Employment" [formControl]="period" />
      <wv-ion-date-range-picker label="Employment" [formControl]="disabled" />
    </div>
  `,
})
export default class DateRangeGallery {
  protected readonly period = new FormControl('05/05/2024 - 12/05/2024');
  protected readonly disabled = new FormControl({ value: '05/05/2024 - 12/05/2024', disabled: true });
}
