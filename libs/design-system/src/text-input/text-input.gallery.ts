import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { ResultMask } from '../number-mask';
import { InputComponent } from './text-input';

@Component({
  selector: 'wv-text-input-gallery',
  imports: [InputComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      @for (size of sizes; track size) {
        <wv-ion-input [label]="'Size ' + size" floatingLabel [size]="size" [formControl]="email" />
      }
    </div>
    <div class="grid">
      <wv-ion-input label="Label inside, empty" floatingLabel size="56" />
      <wv-ion-input label="Label above" showLabel placeholder="Placeholder" />
      <wv-ion-input label="Label only read aloud" placeholder="Placeholder" />
    </div>
    <div class="grid">
      <wv-ion-input label="With a hint" floatingLabel size="56" hint="Left in the wallet: $840.00" [formControl]="amount">
        <span slot="end">USD</span>
      </wv-ion-input>
      <wv-ion-input label="With an error" floatingLabel size="56" hint="Left in the wallet: $840.00" [formControl]="wrong">
        <span slot="end">USD</span>
      </wv-ion-input>
      <wv-ion-input label="Disabled" floatingLabel size="56" [formControl]="disabled" />
    </div>
    <div class="grid">
      <wv-ion-input
        label="Amount"
        floatingLabel
        leadZero
        size="56"
        maskPattern="separator.2"
        inputmode="decimal"
        currencyLabel="EUR"
        [formControl]="money"
      />
      <wv-ion-input label="Cash" floatingLabel size="56" maskPattern="separator.2" prefix="$" [formControl]="money" />
      <wv-ion-input label="Stop loss" floatingLabel size="56" currencyLabel="EUR" [maskPattern]="result" [formControl]="loss" />
      <wv-ion-masked-input
        label="Take profit"
        floatingLabel
        size="56"
        numberMaskPreset="trading"
        [numberOfDecimals]="5"
        [separatorLimit]="5"
        [formControl]="price"
      />
    </div>
  `,
})
export default class TextInputGallery {
  protected readonly sizes = ['40', '48', '56', '64'] as const;
  protected readonly email = new FormControl('elena.marin@example.com');
  protected readonly amount = new FormControl('400.00');
  protected readonly money = new FormControl('12400.5');
  protected readonly result = new ResultMask({ decimals: 2, unit: 'EUR' }, '−');
  protected readonly loss = new FormControl('-125');
  protected readonly price = new FormControl('1.08742');
  protected readonly wrong = new FormControl('', Validators.required);
  protected readonly disabled = new FormControl({ value: '50128841', disabled: true });

  constructor() {
    this.wrong.markAsTouched();
  }
}
