import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { RadioButtonComponent } from './radio-button';
import { RadioGroupComponent } from './radio-group';
import { RadioOptionComponent } from './radio-option';

@Component({
  imports: [RadioButtonComponent, RadioGroupComponent, RadioOptionComponent, ReactiveFormsModule],
  template: `
    <wv-ion-radio-group aria-label="Leverage" name="leverage" [formControl]="leverage">
      <wv-ion-radio-option [value]="10">1:10</wv-ion-radio-option>
      <wv-ion-radio-option value="30">1:30 as text</wv-ion-radio-option>
      <wv-ion-radio-button [value]="30">1:30</wv-ion-radio-button>
    </wv-ion-radio-group>
  `,
})
class Account {
  readonly leverage = new FormControl<unknown>(10);
}

it('is one choice for clicks and arrow keys, whatever the choices look like', async () => {
  const { componentInstance, nativeElement } = TestBed.createComponent(Account);
  const { leverage } = componentInstance;
  const option = (name: string) => page.getByRole('radio', { name, exact: true });
  const reports: unknown[] = [];

  leverage.setValue(30);
  await expect.element(option('1:30')).toBeChecked();
  await expect.element(option('1:30 as text')).not.toBeChecked();
  expect(leverage.untouched).toBe(true);

  leverage.valueChanges.subscribe((value) => reports.push(value));
  await userEvent.click(page.getByText('1:30', { exact: true }));
  await userEvent.keyboard('{ArrowDown}');
  expect([reports, leverage.touched]).toEqual([[30, 10], true]);
  await expect.element(option('1:10')).toHaveFocus();
  // The colours change in steps.
  await expect.poll(async () => (await axe.run(nativeElement)).violations).toEqual([]);

  leverage.disable();
  await expect.element(option('1:30')).toBeDisabled();
});
