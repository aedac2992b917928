import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { NewPasswordComponent } from './new-password';

@Component({
  selector: 'wv-new-password-gallery',
  imports: [NewPasswordComponent, ReactiveFormsModule],
  template: `
    <wv-new-password
      shouldRepeat
      floatingLabel
      size="56"
      [requirements]="rules"
      [messages]="{ weak: 'It does not meet every rule', mismatch: 'The two differ' }"
      [formControl]="password"
    />
  `,
})
export default class NewPasswordGallery {
  protected readonly password = new FormControl('Margin');
  protected readonly rules = [
    { regex: '.{8}', errorMsg: 'At least 8 characters' },
    { regex: '[a-z]', errorMsg: 'A small letter' },
    { regex: '[A-Z]', errorMsg: 'A capital letter' },
    { regex: '\\d', errorMsg: 'A digit' },
  ];
}
