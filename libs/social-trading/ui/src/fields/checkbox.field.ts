import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { CheckboxComponent } from '@wv/design-system/checkbox';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { Field } from './field';

interface CheckboxProps {
  description?: string;
}

/** A box with its label, which may hold markup, and a line below it. Without a wrapper it says itself that it is required. */
@Component({
  selector: 'common-form-checkbox',
  imports: [CheckboxComponent, ReactiveFormsModule, TranslocoPipe],
  template: `
    @let isWrong = formControl.invalid && formControl.touched;
    <div [class.error]="isWrong">
      <wv-ion-checkbox
        [formControl]="formControl"
        [indeterminate]="false"
        [label]="props.label"
        [subLabel]="text(props.description)"
      />
      @if (isWrong && !field.wrappers?.length) {
        <p role="alert">{{ 'field_required' | transloco }}</p>
      }
    </div>
  `,
  styleUrl: './checkbox.field.css',
})
export class CheckboxField extends Field<CheckboxProps> {}

interface TermsProps extends CheckboxProps {
  containerClass?: string;
  color?: string;
}

/** The same for a consent, whose description may hold markup too. */
@Component({
  selector: 'common-form-terms-conditions',
  imports: [CheckboxComponent, ReactiveFormsModule, SafeSanitisedHtmlPipe],
  template: `
    <div [class]="props.containerClass ?? 'mt-6'" [class.error]="formControl.invalid && formControl.touched">
      <wv-ion-checkbox [class]="props.color" [formControl]="formControl" [label]="props.label" />
      @if (props.description) {
        <p class="markup" [innerHTML]="text(props.description) | safeSanitisedHtml"></p>
      }
    </div>
  `,
  styleUrl: './checkbox.field.css',
})
export class TermsConditionsField extends Field<TermsProps> {}
