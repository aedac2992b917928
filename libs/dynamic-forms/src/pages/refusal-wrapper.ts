import { Component } from '@angular/core';
import { FieldWrapper } from '@ngx-formly/core';
import { IconComponent } from '@wv/design-system/icon';

/** Shows the gateway's refusal under a field that has no room of its own for errors. */
@Component({
  selector: 'wv-refusal-wrapper',
  imports: [IconComponent],
  template: `
    <ng-container #fieldComponent />
    @if (formControl.touched && formControl.errors?.['externalError']; as refusal) {
      <p class="refusal" role="alert"><wv-ion-icon name="circle-alert" [size]="14" />{{ refusal }}</p>
    }
  `,
  styles: `
    .refusal {
      display: flex;
      align-items: center;
      gap: var(--spacing-xs);
      margin: var(--spacing-xs) 0 0;
      color: var(--error);
      font: 400 var(--type-xs);
    }
  `,
})
export class RefusalWrapperComponent extends FieldWrapper {}
