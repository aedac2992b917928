import { Component, inject, input } from '@angular/core';
import { ErrorMessages, FormErrorsDirective } from '../form-errors';
import { IconComponent } from '../icon';
import { ValueControl } from '../value-control';

/** The line under a control: its first error, then the hint that the control places inside. */
@Component({
  selector: 'wv-ion-input-footer',
  imports: [FormErrorsDirective, IconComponent],
  template: `
    @if (control.formControl(); as bound) {
      <span class="wv-ion-field__error" *wvFormErrors="bound; messages: messages(); let message = message">
        <wv-ion-icon name="circle-alert" [size]="14" /><span class="markup" [innerHTML]="message"></span>
      </span>
      <span class="wv-ion-field__hint"><ng-content /></span>
    }
  `,
  styleUrl: './input-footer.css',
  host: { class: 'wv-ion-field__footer', '[id]': 'control.footerId' },
})
export class InputFooterComponent {
  readonly messages = input<ErrorMessages>();
  protected readonly control = inject<ValueControl<unknown>>(ValueControl);
}
