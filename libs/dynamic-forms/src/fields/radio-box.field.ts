import { Component } from '@angular/core';
import { RadioGroupComponent } from '@wv/design-system/radio';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { AccountTypeComponent } from './account-type';
import { FIELD_PARTS, FieldComponent } from './field';

/** The account types, each with what it offers. */
@Component({
  imports: [...FIELD_PARTS, AccountTypeComponent, RadioGroupComponent, SafeSanitisedHtmlPipe],
  template: `
    <div [class]="props.cssClasses">
      @if (props.label) {
        <p class="account-type-label markup" [id]="id" [innerHTML]="props.label | safeSanitisedHtml"></p>
      }
      <wv-ion-radio-group
        [class]="props.cssClasses"
        [name]="name"
        [formControl]="formControl"
        [messages]="messages"
        [showError]="hasErrorArea"
        [footer]="hasErrorArea"
        [attr.aria-labelledby]="id"
        [wvTestId]="testId"
      >
        <div class="radio-box-container">
          @for (option of props.options; track option.key) {
            <wv-account-type [value]="option.key" [key]="option.key" [description]="option.description ?? ''">{{
              option.value
            }}</wv-account-type>
          }
        </div>
      </wv-ion-radio-group>
    </div>
  `,
  styles: `
    .account-type-label {
      margin: 0 0 var(--spacing-lg);
      color: var(--text-1000);
      font: 600 var(--type-md);
    }
    .radio-box-container {
      display: grid;
      gap: var(--spacing-lg);
    }
  `,
})
export class RadioBoxFieldComponent extends FieldComponent {}
