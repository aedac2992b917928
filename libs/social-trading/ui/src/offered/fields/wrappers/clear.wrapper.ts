import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldWrapper } from '@ngx-formly/core';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** Whether an answer has anything that can be cleared. */
export function holdsSomething(value: unknown): boolean {
  return typeof value === 'object' && value ? Object.values(value).some(Boolean) : !!value;
}

/** A cross in front of a field that empties it. */
@Component({
  selector: 'common-form-clear-wrapper',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    @if (canBeCleared) {
      <button wvIonButton type="button" size="24" buttonHierarchy="transparentBg" (click)="clear()">
        <wv-ion-icon slot="icon-only" name="circle-x" [size]="16" />{{ 'field_clear' | transloco }}
      </button>
    }
    <div class="field"><ng-container #fieldComponent /></div>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    button {
      color: var(--warning);
    }
    .field {
      flex: 1;
      min-inline-size: 0;
    }
  `,
})
export class ClearWrapper extends FieldWrapper {
  protected get canBeCleared(): boolean {
    return this.formControl.enabled && holdsSomething(this.formControl.value);
  }

  protected clear(): void {
    // Without a value it would go back to the first answer.
    this.formControl.reset(null);
  }
}
