import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { DatepickerComponent } from './datepicker';
import { DatepickerTriggerDirective } from './datepicker-trigger.directive';

@Component({
  selector: 'wv-datepicker-gallery',
  imports: [DatepickerComponent, DatepickerTriggerDirective, ReactiveFormsModule],
  template: `
    <div class="grid">
      <wv-ion-datepicker showLabel label="Date" placeholder="dd/mm/yyyy" />
      <wv-ion-datepicker showLabel label="Date" [formControl]="day" />
      <wv-ion-datepicker floatingLabel dateRangeMode size="56" label="Period" [formControl]="period" />
      <wv-ion-datepicker showLabel label="Impossible" [formControl]="wrong" />
      <wv-ion-datepicker showLabel label="Date" [formControl]="disabled" />
      <wv-ion-datepicker dateRangeMode label="Period" [showToggle]="false" [formControl]="period">
        <wv-ion-datepicker-trigger class="num">{{ period.value }}</wv-ion-datepicker-trigger>
      </wv-ion-datepicker>
    </div>
    <div style="inline-size: 328px">
      <wv-ion-datepicker showInsideModal dateRangeMode label="Custom period" [formControl]="period" />
    </div>
  `,
})
export default class DatepickerGallery {
  protected readonly day = new FormControl('12/05/2024');
  protected readonly period = new FormControl('09/09/2025 - 18/09/2025');
  protected readonly wrong = new FormControl('31/02/2024');
  protected readonly disabled = new FormControl({ value: '12/05/2024', disabled: true });

  constructor() {
    this.wrong.markAsTouched();
  }
}
