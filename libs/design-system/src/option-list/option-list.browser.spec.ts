import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { OptionListComponent } from './option-list';

const instruments = Array.from({ length: 2000 }, (_, index) => ({ id: index, name: `Market ${index}` }));

@Component({
  imports: [OptionListComponent],
  template: `
    <wv-ion-option-list
      label="Markets"
      style="block-size: 300px"
      textField="name"
      [options]="options()"
      [isSelected]="isChosen"
      [isDisabled]="isClosed"
      (picked)="picked.set($event)"
    />
  `,
})
class Markets {
  readonly options = signal<{ id: number; name: string }[]>(instruments);
  readonly picked = signal<unknown>(undefined);
  readonly isChosen = (option: unknown) => option === instruments[1500];
  readonly isClosed = (option: unknown) => option === instruments[1];
}

it('is used by keys alone and draws only the rows that are near', async () => {
  const { componentInstance: markets, nativeElement } = TestBed.createComponent(Markets);
  const list = page.getByRole('listbox', { name: 'Markets' });
  const activeRow = () => document.getElementById(list.element().getAttribute('aria-activedescendant') ?? '');

  await expect.element(page.getByRole('option', { selected: true })).toBeInViewport();
  expect(activeRow()?.textContent.trim()).toBe('Market 1500');
  expect((await axe.run(nativeElement)).violations).toEqual([]);

  // The test's own page may have had the focus.
  await expect.poll(() => userEvent.tab().then(() => document.activeElement)).toBe(list.element());
  const seeActive = async (row: string) => {
    await expect.poll(() => activeRow()?.textContent.trim()).toBe(row);
    await expect.element(page.getByRole('option', { name: row, exact: true })).toBeInViewport();
  };
  for (const [keys, row] of [
    ['{Home}', 'Market 0'],
    ['{ArrowDown}', 'Market 2'], // over the closed one
    ['{End}', 'Market 1999'],
    ['{ArrowDown}', 'Market 0'],
    ['{ArrowUp}', 'Market 1999'],
  ]) {
    await userEvent.keyboard(keys);
    await seeActive(row);
  }
  // At once: on a busy machine, real keys come so slowly that each begins a search of its own.
  for (const key of 'market 70') list.element().dispatchEvent(new KeyboardEvent('keydown', { key }));
  await seeActive('Market 70');
  await expect.poll(() => userEvent.keyboard('{Enter}').then(() => markets.picked())).toBe(instruments[70]);
  expect(page.getByRole('option').elements().length).toBeLessThan(400);
});

it('begins at its start when others come first late, until the client has moved it', async () => {
  const { componentInstance: markets } = TestBed.createComponent(Markets);
  const list = page.getByRole('listbox');
  const active = () => document.getElementById(list.element().getAttribute('aria-activedescendant') ?? '')?.textContent.trim();
  markets.options.set(instruments.slice(100, 200));
  await expect.poll(active).toBe('Market 100');
  markets.options.set(instruments.slice(0, 200));
  await expect.poll(active).toBe('Market 0');
  await expect.element(page.getByRole('option', { name: 'Market 0', exact: true })).toBeInViewport();

  list.element().dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', keyCode: 40 }));
  markets.options.set(instruments.slice(0, 200).toReversed());
  await expect.poll(active).toBe('Market 2');
  await expect.element(page.getByRole('option', { name: 'Market 2', exact: true })).toBeInViewport();
});

it('keeps the active row while rows come and go around it, and takes a click unless the row is disabled', async () => {
  const { componentInstance: markets } = TestBed.createComponent(Markets);
  const list = page.getByRole('listbox');
  markets.options.set(instruments.slice(1490));
  await expect.element(list).toHaveAttribute('aria-activedescendant', expect.stringMatching(/-10$/));

  markets.options.set(instruments.slice(0, 3));
  await expect.element(list).toHaveAttribute('aria-activedescendant', expect.stringMatching(/-0$/));
  await page.getByRole('option').nth(1).click({ force: true });
  expect(markets.picked()).toBe(undefined);
  await page.getByRole('option').nth(2).click();
  expect(markets.picked()).toBe(instruments[2]);
});
