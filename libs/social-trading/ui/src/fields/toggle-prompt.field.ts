import { Component } from '@angular/core';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { Field } from './field';

/** A line that is switched on and off; the form hears nothing before the first press. */
@Component({
  selector: 'common-form-toggle-prompt',
  imports: [SafeSanitisedHtmlPipe],
  template: `
    <button type="button" [attr.aria-expanded]="!!formControl.value" [disabled]="formControl.disabled" (click)="flip()">
      <p class="toggle-prompt markup" [innerHTML]="props.label | safeSanitisedHtml"></p>
    </button>
  `,
})
export class TogglePromptField extends Field {
  private isOpen = false;

  protected flip(): void {
    this.isOpen = !this.isOpen;
    this.formControl.setValue(this.isOpen);
    this.formControl.markAsDirty();
    this.formControl.markAsTouched();
  }
}
