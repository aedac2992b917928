import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { getAssetsPath } from '@wv/core/util';
import { PhoneNumberInputComponent } from './phone-number';

const flag = (code: string) => getAssetsPath(`flags/${code}.svg`, 'host');

@Component({
  selector: 'wv-phone-number-gallery',
  imports: [PhoneNumberInputComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      @for (control of [phone, empty, disabled]; track control) {
        <wv-ion-phone-number-input
          label="Telephone"
          countryCodeLabel="Country code"
          [availableCountryCodes]="countries"
          [formControl]="control"
        />
      }
    </div>
  `,
})
export default class PhoneNumberGallery {
  protected readonly countries = [
    { key: 'CY', value: '+357', label: 'Cyprus', flagIcon: flag('CY') },
    { key: 'DE', value: '+49', label: 'Germany', flagIcon: flag('DE') },
    { key: 'AE', value: '+971', label: 'United Arab Emirates', flagIcon: flag('AE') },
  ];
  private readonly number = { country_calling_code: 'DE', phone_number: '151 2345 6789' };
  protected readonly phone = new FormControl(this.number);
  protected readonly empty = new FormControl(null);
  protected readonly disabled = new FormControl({ value: this.number, disabled: true });
}
