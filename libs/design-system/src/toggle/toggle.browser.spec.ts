import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { ToggleComponent } from './toggle';

@Component({
  imports: [ReactiveFormsModule, ToggleComponent],
  template: '<wv-ion-toggle label="Price alerts" [formControl]="alerts" />',
})
class Settings {
  readonly alerts = new FormControl(false, { nonNullable: true });
}

it('shows what the form writes and reports only what the user does', async () => {
  const {
    componentInstance: { alerts },
    nativeElement,
  } = TestBed.createComponent(Settings);
  const toggle = page.getByRole('switch', { name: 'Price alerts' });

  alerts.setValue(true);
  await expect.element(toggle).toBeChecked();
  expect(alerts.pristine && alerts.untouched).toBe(true);

  await expect.poll(() => userEvent.tab().then(() => document.activeElement)).toBe(toggle.element());
  await userEvent.keyboard(' ');
  expect(alerts.value).toBe(false);
  expect(alerts.touched).toBe(true);

  alerts.disable();
  await expect.element(toggle).toBeDisabled();
  expect((await axe.run(nativeElement)).violations).toEqual([]);
});
