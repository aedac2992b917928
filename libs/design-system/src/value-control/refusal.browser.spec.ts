import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup, ReactiveFormsModule } from '@angular/forms';
import { page } from 'vitest/browser';
import { CheckboxComponent, CheckboxGroupComponent } from '../checkbox';
import { PasswordComponent } from '../password';
import { RadioGroupComponent, RadioOptionComponent } from '../radio';
import { SearchComponent } from '../search-field';
import { SegmentButtonComponent, SegmentComponent } from '../segment';
import { SliderComponent } from '../slider';
import { TextareaComponent } from '../textarea';

@Component({
  imports: [
    CheckboxComponent,
    CheckboxGroupComponent,
    PasswordComponent,
    RadioGroupComponent,
    RadioOptionComponent,
    ReactiveFormsModule,
    SearchComponent,
    SegmentButtonComponent,
    SegmentComponent,
    SliderComponent,
    TextareaComponent,
  ],
  template: `
    <form [formGroup]="form">
      <wv-ion-checkbox label="Agree" formControlName="agree" />
      <wv-ion-checkbox-group formControlName="markets" [options]="[{ key: 'forex', value: 'Forex' }]" />
      <wv-ion-radio-group name="leverage" formControlName="leverage">
        <wv-ion-radio-option value="low">1:10</wv-ion-radio-option>
        <wv-ion-radio-option value="high">1:500</wv-ion-radio-option>
      </wv-ion-radio-group>
      <wv-ion-segment name="order" aria-label="Order" formControlName="order">
        <wv-ion-segment-button value="market">Market</wv-ion-segment-button>
        <wv-ion-segment-button value="limit">Limit</wv-ion-segment-button>
      </wv-ion-segment>
      <wv-ion-slider aria-label="Risk" formControlName="risk" />
      <wv-ion-textarea label="Reason" formControlName="reason" />
      <wv-ion-search label="Search" formControlName="search" />
      <wv-ion-password label="Password" formControlName="password" />
    </form>
  `,
})
class Locked {
  readonly before = {
    agree: false,
    markets: [],
    leverage: 'low',
    order: 'market',
    risk: 20,
    reason: 'a',
    search: 'a',
    password: 'a',
  };
  readonly form = new FormGroup(
    Object.fromEntries(Object.entries(this.before).map(([name, value]) => [name, new FormControl<unknown>(value)])),
  );
}

it('shows what the form holds after it has refused a change', async () => {
  const { form, before } = TestBed.createComponent(Locked).componentInstance;
  await expect.element(page.getByRole('radio', { name: 'Market' })).toBeChecked();
  const refused = new Set<string>();
  for (const [name, control] of Object.entries(form.controls)) {
    control.valueChanges.subscribe(() => {
      refused.add(name);
      control.setValue(before[name as keyof typeof before], { emitEvent: false });
    });
  }

  const inputs = [...document.querySelectorAll<HTMLInputElement>('form :is(input, textarea)')];
  const isChoice = ({ type }: HTMLInputElement) => ['checkbox', 'radio'].includes(type);
  const read = () => inputs.map((input) => (isChoice(input) ? input.checked : input.value));
  const shown = read();
  for (const input of inputs) {
    if (isChoice(input)) input.click();
    else {
      input.value = '70';
      input.dispatchEvent(new InputEvent('input', { bubbles: true }));
    }
  }
  expect([...refused]).toEqual(Object.keys(before));
  await expect.poll(read).toEqual(shown);
});
