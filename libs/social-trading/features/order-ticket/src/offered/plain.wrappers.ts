import { Component } from '@angular/core';
import { FieldWrapper, type FormlyFieldConfig } from '@ngx-formly/core';
import { ButtonComponent } from '@wv/design-system/button';

/** Puts a field into a block with classes of its own. */
@Component({
  selector: 'common-form-border-wrapper',
  template: '<div [class]="props.border"><ng-container #fieldComponent /></div>',
})
export class BorderWrapper extends FieldWrapper<FormlyFieldConfig<{ readonly border?: string }>> {}

interface ActionProps {
  readonly action: {
    /** Classes of the block. */
    readonly container?: string;
    /** Shown as it is. */
    readonly title: string;
    readonly disabled?: boolean;
    readonly click: (event: Event) => void;
  };
}

/** A field with a button below it. */
@Component({
  selector: 'common-form-action-wrapper',
  imports: [ButtonComponent],
  template: `
    <div [class]="props.action.container">
      <ng-container #fieldComponent />
      <button wvIonButton type="button" size="40" [disabled]="props.action.disabled" (click)="props.action.click($event)">
        {{ props.action.title }}
      </button>
    </div>
  `,
  styles: `
    button {
      inline-size: 100%;
      margin-block-start: var(--spacing-md);
    }
  `,
})
export class ActionWrapper extends FieldWrapper<FormlyFieldConfig<ActionProps>> {}
