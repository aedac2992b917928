import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { RadioButtonComponent } from './radio-button';
import { RadioGroupComponent } from './radio-group';
import { RadioOptionComponent } from './radio-option';

@Component({
  selector: 'wv-radio-gallery',
  imports: [RadioButtonComponent, RadioGroupComponent, RadioOptionComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      @for (size of ['16', '20']; track size) {
        <wv-ion-radio-group aria-label="Account" [name]="'account-' + size" [size]="size" [formControl]="account">
          <div class="row">
            <wv-ion-radio-option value="standard" subLabel="No commission">Standard</wv-ion-radio-option>
            <wv-ion-radio-option value="zero" subLabel="Tight spreads">Zero</wv-ion-radio-option>
          </div>
        </wv-ion-radio-group>
      }
      <wv-ion-radio-group aria-label="Account" name="disabled" [formControl]="disabled">
        <div class="row">
          <wv-ion-radio-option value="standard">Disabled</wv-ion-radio-option>
          <wv-ion-radio-option value="zero">Chosen</wv-ion-radio-option>
        </div>
      </wv-ion-radio-group>
    </div>
    <div class="grid">
      @for (control of [account, disabled]; track control) {
        <wv-ion-radio-group aria-label="Account" [name]="'button-' + $index" size="40" [formControl]="control">
          <div class="grid">
            <wv-ion-radio-button value="standard">Standard</wv-ion-radio-button>
            <wv-ion-radio-button value="zero">Zero</wv-ion-radio-button>
          </div>
        </wv-ion-radio-group>
      }
    </div>
  `,
})
export default class RadioGallery {
  protected readonly account = new FormControl('zero');
  protected readonly disabled = new FormControl({ value: 'zero', disabled: true });
}
