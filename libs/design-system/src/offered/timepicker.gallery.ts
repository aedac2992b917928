import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TimepickerComponent } from './timepicker';

@Component({
  selector: 'wv-timepicker-gallery',
  imports: [ReactiveFormsModule, TimepickerComponent],
  template: `
    <div class="grid">
      <wv-ion-timepicker label="From" placeholder="Choose a time" />
      <wv-ion-timepicker label="From" floatingLabel size="56" [formControl]="time" />
      <wv-ion-timepicker label="From" [formControl]="disabled" />
    </div>
  `,
})
export default class TimepickerGallery {
  protected readonly time = new FormControl(new Date(2025, 8, 23, 21, 5));
  protected readonly disabled = new FormControl({ value: new Date(2025, 8, 23, 9, 30), disabled: true });
}
