import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { OtpComponent } from './one-time-code';

@Component({
  selector: 'wv-one-time-code-gallery',
  imports: [OtpComponent, ReactiveFormsModule],
  template: `
    <div class="row">
      <wv-ion-otp size="xs" footer hint="Sent to your telephone" [messages]="{ otp: 'Six digits' }" [formControl]="code" />
    </div>
    <div class="row">
      <wv-ion-otp size="xs" hideLabel footer [messages]="{ otp: 'The code is wrong' }" [formControl]="wrong" />
    </div>
    <div class="row"><wv-ion-otp size="xs" label="" [formControl]="disabled" /></div>
    <div class="row"><wv-ion-otp [digits]="4" /></div>
  `,
})
export default class OneTimeCodeGallery {
  protected readonly code = new FormControl('');
  protected readonly wrong = new FormControl('');
  protected readonly disabled = new FormControl({ value: '', disabled: true });

  constructor() {
    this.wrong.markAsTouched();
  }
}
