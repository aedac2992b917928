import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { PasswordComponent } from './password';

@Component({
  selector: 'wv-password-gallery',
  imports: [PasswordComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      <wv-ion-password label="Password" floatingLabel size="48" [formControl]="password" />
      <wv-ion-password label="Password" floatingLabel size="56" />
      <wv-ion-password label="Password" placeholder="Your password" />
    </div>
  `,
})
export default class PasswordGallery {
  protected readonly password = new FormControl('a long secret');
}
