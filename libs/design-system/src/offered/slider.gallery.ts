import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { SliderComponent } from './slider';

@Component({
  selector: 'wv-slider-gallery',
  imports: [ReactiveFormsModule, SliderComponent],
  template: `
    <div class="grid">
      <wv-ion-slider aria-label="Share" [size]="20" [formControl]="share" />
      <wv-ion-slider aria-label="Share" color="neutral" pin alwaysShowPin [size]="20" [formControl]="share" />
      <wv-ion-slider aria-label="Share" color="neutral" filter [formControl]="share" />
      <wv-ion-slider aria-label="Share" snaps ticks [step]="10" [formControl]="share" />
      <wv-ion-slider aria-label="Share" />
      <wv-ion-slider aria-label="Share" [formControl]="disabled" />
    </div>
  `,
})
export default class SliderGallery {
  protected readonly share = new FormControl(30);
  protected readonly disabled = new FormControl({ value: 62, disabled: true });
}
