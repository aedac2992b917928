import { Component, inject } from '@angular/core';
import { FieldWrapper, FormlyConfig } from '@ngx-formly/core';
import { messageOf } from '../../../fields/messages';

/** Shows what is wrong below a field without room of its own for it, once the client has been there. */
@Component({
  selector: 'common-form-empty-wrapper',
  template: `
    <div [class]="props['wrapperClass'] ?? 'px-[4px]'">
      <ng-container #fieldComponent />
      @if (formControl.invalid && formControl.errors && (formControl.touched || formControl.dirty)) {
        <div class="wv-ion-field__footer" role="alert">
          <span class="wv-ion-field__error">{{ message }}</span>
        </div>
      }
    </div>
  `,
  styles: `
    .wv-ion-field__footer {
      margin-block-start: var(--spacing-xs);
    }
  `,
})
export class EmptyWrapper extends FieldWrapper {
  private readonly config = inject(FormlyConfig);

  protected get message(): string {
    return Object.values(messageOf(this.field, this.config))[0] ?? '';
  }
}
