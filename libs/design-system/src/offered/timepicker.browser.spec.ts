import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { provideIonicAngular } from '@ionic/angular/provide';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { TimepickerComponent } from './timepicker';

@Component({
  imports: [ReactiveFormsModule, TimepickerComponent],
  template: '<wv-ion-timepicker label="Quiet from" [formControl]="time" />',
})
class Notifications {
  readonly time = new FormControl(new Date(2025, 8, 23, 21, 5));
}

it('takes the time from the wheel and keeps the day', async () => {
  await page.viewport(1100, 700);
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { componentInstance, nativeElement } = TestBed.createComponent(Notifications);
  const { time } = componentInstance;
  const field = page.getByRole('combobox', { name: 'Quiet from' });

  await expect.element(field).toHaveValue('9:05 PM');
  await expect.poll(() => userEvent.tab().then(() => document.activeElement)).toBe(field.element());
  await userEvent.keyboard('{Enter}');
  await expect.element(page.getByRole('dialog')).toBeVisible();
  expect((await axe.run(nativeElement)).violations).toEqual([]);
  const wheel = document.querySelector('ion-datetime');
  wheel?.dispatchEvent(new CustomEvent('ionChange', { detail: { value: '2025-09-23T22:30:00' } }));
  expect(time.value).toEqual(new Date(2025, 8, 23, 22, 30));
  await expect.element(field).toHaveValue('10:30 PM');
  await userEvent.keyboard('{Escape}');
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument();

  time.disable();
  await expect.element(field).toBeDisabled();
});
