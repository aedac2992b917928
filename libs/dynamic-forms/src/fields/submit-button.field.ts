import { Component } from '@angular/core';
import { ButtonComponent } from '@wv/design-system/button';
import { SafeSanitisedHtmlPipe, TestIdDirective } from '@wv/domains/shared/ui';
import { FieldComponent } from './field';

/** The form's submit button, when it is one of the fields. */
@Component({
  selector: 'wv-form-submit-button-field',
  imports: [ButtonComponent, SafeSanitisedHtmlPipe, TestIdDirective],
  template: `
    <div class="container" [class]="props.cssClasses">
      <button
        wvIonButton
        type="submit"
        [size]="$any(size)"
        [loading]="!!props.isFormSubmitting?.()"
        [disabled]="!props.isEnabled?.() || !!props.isFormSubmitting?.()"
        [wvTestId]="props.cssClasses + '_' + props.action"
      >
        {{ props.label }}
      </button>
      @if (props.generalError?.(); as error) {
        <div class="error markup" role="alert" [innerHTML]="error | safeSanitisedHtml"></div>
      }
    </div>
  `,
  styleUrl: '../pages/general-error.css',
  styles: `
    .container {
      margin-block-end: var(--spacing-xl);
    }
    .profile-creation-form button {
      inline-size: 100%;
    }
  `,
})
export class SubmitButtonFieldComponent extends FieldComponent {}
