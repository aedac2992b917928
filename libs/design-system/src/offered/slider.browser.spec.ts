import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { SliderComponent } from './slider';

@Component({
  imports: [ReactiveFormsModule, SliderComponent],
  template: '<wv-ion-slider aria-label="Risk" pin [step]="0.5" [maxValue]="10" [formControl]="risk" />',
})
class Settings {
  readonly risk = new FormControl<number | null>(null);
}

it('hands the form a number for each move of the knob', async () => {
  const { componentInstance, nativeElement } = TestBed.createComponent(Settings);
  const { risk } = componentInstance;
  const slider = page.getByRole('slider', { name: 'Risk' });

  await expect.element(slider).toHaveValue('0');
  risk.setValue(2);
  await expect.element(slider).toHaveValue('2');
  (slider.element() as HTMLElement).focus();
  await userEvent.keyboard('{ArrowRight}');
  await expect.poll(() => [risk.value, risk.untouched]).toEqual([2.5, true]);
  await expect.element(slider).toHaveAttribute('aria-valuetext', '3');
  await userEvent.keyboard('{End}');
  await expect.poll(() => risk.value).toBe(10);
  expect((await axe.run(nativeElement)).violations).toEqual([]);

  risk.disable();
  await expect.element(slider).toBeDisabled();
});
