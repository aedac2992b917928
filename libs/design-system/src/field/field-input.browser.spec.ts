import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { page, userEvent } from 'vitest/browser';
import { ValueControl, provideValueControl } from '../value-control';
import { FieldInputDirective } from './field-input.directive';
import { fieldOptions } from './field-options.directive';

/** As an application that is built elsewhere makes it. */
@Component({
  selector: 'app-nickname',
  imports: [FieldInputDirective],
  providers: [provideValueControl(NicknameComponent)],
  hostDirectives: [fieldOptions],
  template: '<input #box wvIonFieldInput [value]="value()" (input)="commit(box.value.toLowerCase())" />',
})
class NicknameComponent extends ValueControl<string> {
  constructor() {
    super('');
  }
}

@Component({
  imports: [NicknameComponent, ReactiveFormsModule],
  template: '<app-nickname label="Nickname" [formControl]="nickname" />',
})
class Profile {
  readonly nickname = new FormControl('');
}

it('leaves the text of a box to an application that reads and writes it itself', async () => {
  const { nickname } = TestBed.createComponent(Profile).componentInstance;
  const box = page.getByRole('textbox', { name: 'Nickname' });
  await userEvent.type(box, 'Ann');
  expect(nickname.value).toBe('ann');
  await expect.element(box).toHaveValue('ann');
  nickname.disable();
  await expect.element(box).toBeDisabled();
});
