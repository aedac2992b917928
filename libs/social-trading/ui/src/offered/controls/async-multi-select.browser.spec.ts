import { Component, signal, viewChild } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import { AsyncMultiSelectComponent, type MultiSelectOption } from './async-multi-select';

let given: ReadonlySet<MultiSelectOption> = new Set();

@Component({
  imports: [AsyncMultiSelectComponent, ReactiveFormsModule],
  template: `
    <common-async-multi-select
      label="Instruments"
      placeholder="Any"
      [bypassTranslation]="true"
      [isLoading]="isLoading()"
      [options]="options()"
      [(selectedOptions)]="given"
      [formControl]="chosen"
    />
  `,
})
class Filter {
  readonly isLoading = signal(true);
  readonly options = signal<MultiSelectOption[]>([]);
  readonly chosen = new FormControl<string[] | null>(null);
  readonly given = signal(given);
  readonly select = viewChild.required(AsyncMultiSelectComponent);
}

const options: MultiSelectOption[] = [
  { value: 'a', label: 'Euro', category: 'Forex' },
  { value: 'b', label: 'Yen', category: 'Forex', disabled: true },
  { value: 'c', label: 'Apple', category: 'Stocks' },
];
const field = page.getByRole('combobox', { name: 'Instruments' });
const tab = (name: string) => page.getByRole('button', { name, exact: true });

async function show(width: number) {
  await page.viewport(width, 800);
  TestBed.configureTestingModule({
    providers: [provideTestTexts(), provideIonicAngular({ animated: false, useSetInputAPI: true })],
  });
  const filter = TestBed.createComponent(Filter).componentInstance;
  return filter;
}

it('waits for its options, keeps the order of picking, and picks whole categories', async () => {
  const { chosen, isLoading, options: list, select } = await show(1280);
  chosen.setValue(['b', 'a']);
  await expect.element(field).toHaveAttribute('aria-disabled', 'true');
  list.set(options);
  isLoading.set(false);
  await expect.poll(() => select().selectedRepresentation()).toBe('Yen, Euro');
  chosen.setValue(null);
  await expect.element(field).toHaveTextContent('Any');
  expect(chosen.touched).toBe(true);

  await field.click();
  await page.getByRole('option', { name: 'Apple' }).click();
  await page.getByRole('option', { name: 'Euro' }).click();
  await page.getByRole('option', { name: 'Yen' }).click({ force: true });
  expect(chosen.value).toEqual(['c', 'a']);
  await expect.element(tab('Forex')).toHaveAttribute('aria-pressed', 'true');
  await tab('Forex').click();
  expect(chosen.value).toEqual(['c']);
  await tab('Forex').click();
  expect(chosen.value).toEqual(['c', 'a', 'b']);
  expect(select().isOverlayOpen()).toBe(true);
  select().closeOverlay();
  await expect.element(field).toHaveAttribute('aria-expanded', 'false');
});

it('begins with the selection that it is given, and follows it', async () => {
  given = new Set([options[2]]);
  onTestFinished(() => void (given = new Set()));
  const { chosen, isLoading, options: list, given: selection } = await show(1280);
  list.set(options);
  isLoading.set(false);
  await expect.element(field).toHaveTextContent('Apple');
  expect(chosen.value).toEqual(['c']);
  selection.set(new Set([options[0]]));
  await expect.element(field).toHaveTextContent('Euro');
  expect(chosen.value).toEqual(['a']);
  chosen.setValue(['c']);
  await expect.poll(() => [...selection()]).toEqual([options[2]]);
});

it('on a phone, counts a category only once it is applied', async () => {
  const { chosen, isLoading, options: list } = await show(390);
  list.set(options);
  isLoading.set(false);
  await expect.element(field).not.toHaveAttribute('aria-disabled');
  await field.click();
  await tab('Forex').click();
  await expect.element(tab('Forex')).toHaveAttribute('aria-pressed', 'true');
  expect(chosen.value).toBeNull();
  await page.getByRole('button', { name: 'Apply' }).click();
  expect(chosen.value).toEqual(['a', 'b']);
});
