import { Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import axe from 'axe-core';
import { Subscription } from 'rxjs';
import { page, userEvent } from 'vitest/browser';
import { AutocompleteOverlayService } from './autocomplete-overlay.service';

const suggestions = ['ann@example.com', 'ann@example.org', 'ann@example.net'].map((value) => ({ key: value, value }));

@Component({
  providers: [AutocompleteOverlayService],
  template: `
    <form (submit)="submitted.set(true); $event.preventDefault()">
      <input #box aria-label="E-mail" (input)="suggest(box)" />
      <button>Send</button>
    </form>
  `,
})
class LogIn {
  readonly submitted = signal(false);
  readonly matches = signal(suggestions);
  private readonly overlay = inject(AutocompleteOverlayService);
  private shown = Subscription.EMPTY;

  protected suggest(box: HTMLInputElement): void {
    this.shown.unsubscribe();
    this.shown = this.overlay.attachToElement(box, this.matches()).subscribe(({ value }) => (box.value = value));
  }
}

const box = page.getByRole('textbox', { name: 'E-mail' });
const list = page.getByRole('listbox');

it('offers suggestions while the field keeps the focus, and picks one by key or by click', async () => {
  const { componentInstance: logIn, nativeElement } = TestBed.createComponent(LogIn);
  await box.fill('ann@');
  await userEvent.keyboard('{ArrowUp}');
  await expect.element(page.getByRole('option', { name: 'ann@example.net' })).toHaveAttribute('id', activeId());
  expect((await axe.run(nativeElement)).violations).toEqual([]);
  await userEvent.keyboard('{Enter}');
  await expect.element(box).toHaveValue('ann@example.net');
  await expect.element(list).not.toBeInTheDocument();
  expect([activeId(), logIn.submitted()]).toEqual([null, false]);

  await box.fill('ann@');
  await page.getByRole('option', { name: 'ann@example.org' }).click();
  await expect.element(box).toHaveValue('ann@example.org');
  await expect.element(box).toHaveFocus();
});

it('closes without a choice, and says when nothing matches', async () => {
  const { componentInstance: logIn } = TestBed.createComponent(LogIn);
  for (const close of [() => userEvent.keyboard('{Escape}'), () => userEvent.tab(), () => page.getByRole('button').click()]) {
    await box.fill('');
    await box.fill('ann@');
    await expect.element(list).toBeVisible();
    await close();
    await expect.element(list).not.toBeInTheDocument();
    await expect.element(box).toHaveValue('ann@');
  }

  logIn.matches.set([]);
  await box.fill('zoe@');
  await expect.element(page.getByRole('status')).toHaveTextContent('No Results Found');
  TestBed.resetTestingModule();
  await expect.element(page.getByRole('status')).not.toBeInTheDocument();
});

const activeId = () => box.element().getAttribute('aria-activedescendant');
