import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { FieldWrapper } from '@ngx-formly/core';

/** The label above a field, with a mark while an answer is still missing. */
@Component({
  selector: 'common-form-label-wrapper',
  template: `
    @if (props.label) {
      <div class="label" [attr.data-test]="'wrapper.' + props.label">
        <label [class]="props['labelClass'] ?? 'font-medium'" [attr.for]="id">{{ props.label }}</label>
        @if (props.required && formControl.pristine && isEmpty) {
          <span class="required" aria-hidden="true">*</span>
        }
      </div>
    }
    <ng-container #fieldComponent />
  `,
  styleUrl: '../../../fields/wrappers/label.css',
})
export class LabelWrapper extends FieldWrapper {
  protected get isEmpty(): boolean {
    const { value } = this.formControl;
    return value == null || value === '' || (Array.isArray(value) && !value.length);
  }
}

/** The label beside a field. */
@Component({
  selector: 'common-form-horizontal-label-wrapper',
  imports: [TranslocoPipe],
  template: `
    <div class="row" [attr.data-test]="'wrapper.' + props.label">
      <span class="title" [class]="props['labelClass']">
        {{ props['bypassTranslation'] ? props['title'] : (props['title'] | transloco) }}
      </span>
      <div class="field"><ng-container #fieldComponent /></div>
    </div>
  `,
  styleUrl: '../../../fields/wrappers/label.css',
})
export class HorizontalLabelWrapper extends FieldWrapper {}
