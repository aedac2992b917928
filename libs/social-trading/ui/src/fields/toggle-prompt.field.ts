import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { ToggleComponent } from '@wv/design-system/toggle';
import { SafeSanitisedHtmlPipe, StripHtmlPipe } from '@wv/domains/shared/ui';
import { Field } from './field';

/** A question that is switched on and off. The form hears nothing before the first press. */
@Component({
  selector: 'common-form-toggle-prompt',
  imports: [ReactiveFormsModule, SafeSanitisedHtmlPipe, StripHtmlPipe, ToggleComponent],
  template: `
    <wv-ion-toggle [formControl]="formControl" [aria-label]="props.label | stripHtml" />
    <p class="toggle-prompt markup" [innerHTML]="props.label | safeSanitisedHtml" (click)="flip()"></p>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    p {
      font: 500 var(--type-sm);
      cursor: pointer;
    }
  `,
})
export class TogglePromptField extends Field {
  protected flip(): void {
    if (this.formControl.disabled) return;
    this.formControl.setValue(!this.formControl.value);
    this.formControl.markAsDirty();
    this.formControl.markAsTouched();
  }
}
