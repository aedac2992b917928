import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { page } from 'vitest/browser';
import { AutoFocusDirective } from './auto-focus.directive';
import { AutocompleteInputDirective } from './autocomplete-input.directive';

@Component({
  imports: [AutocompleteInputDirective, AutoFocusDirective, ReactiveFormsModule],
  template: `
    <input aria-label="Other" aiAutoFocus="false" />
    <input aria-label="Question" aiAutocompleteInput aiAutoFocus [item]="item()" [formControl]="question" />
  `,
})
class Chat {
  readonly item = signal<{ title: string } | null>(null);
  readonly question = new FormControl('What is');
}

it('begins in the field of the question, which takes the suggestion that is chosen', async () => {
  const { item, question } = TestBed.createComponent(Chat).componentInstance;
  const field = page.getByLabelText('Question');
  await expect.element(field).toHaveFocus();
  expect(question.value).toBe('What is');
  item.set({ title: 'What is a pip?' });
  await expect.element(field).toHaveValue('What is a pip?');
  item.set(null);
  expect(question.value).toBe('What is a pip?');
});
