import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { TextareaComponent } from './textarea';

@Component({
  imports: [ReactiveFormsModule, TextareaComponent],
  template: '<wv-ion-textarea label="Your question" [formControl]="question" />',
})
class Support {
  readonly question = new FormControl('', Validators.maxLength(5));
}

it('takes several lines and says when they are too many', async () => {
  const { componentInstance, nativeElement } = TestBed.createComponent(Support);
  const { question } = componentInstance;
  const box = page.getByRole('textbox', { name: 'Your question' });

  await userEvent.type(box, 'One{Enter}two');
  expect(question.value).toBe('One\ntwo');
  await expect.element(box).toHaveAccessibleDescription('Should contain maximum 5 characters');
  expect((await axe.run(nativeElement)).violations).toEqual([]);
  question.reset({ value: 'Old', disabled: true });
  await expect.element(box).toHaveValue('Old');
  await expect.element(box).toBeDisabled();
});

it('takes so much of an endless text that the page stays alive, and says that it is too long', async () => {
  const { question } = TestBed.createComponent(Support).componentInstance;
  await userEvent.click(page.getByRole('textbox'));
  document.execCommand('insertText', false, 'word '.repeat(40_000));
  expect(question.value?.length).toBe(20_000);
  expect(question.hasError('maxlength')).toBe(true);
});
