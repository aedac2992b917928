import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { ToggleComponent } from './toggle';

@Component({
  selector: 'wv-toggle-gallery',
  imports: [ReactiveFormsModule, ToggleComponent],
  template: `
    @for (size of [20, 24]; track size) {
      <div class="row">
        <wv-ion-toggle label="Off" [size]="size" />
        <wv-ion-toggle label="On" [size]="size" [formControl]="on" />
        <wv-ion-toggle label="Disabled" [size]="size" [formControl]="disabled" />
        <wv-ion-toggle label="Price alerts" subLabel="As soon as a price is reached" [size]="size" />
      </div>
    }
  `,
})
export default class ToggleGallery {
  protected readonly on = new FormControl(true);
  protected readonly disabled = new FormControl({ value: false, disabled: true });
}
