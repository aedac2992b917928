import { Component, type Signal } from '@angular/core';
import { FieldType, FormlyField, type FormlyFieldConfig } from '@ngx-formly/core';
import type { PageButtons } from './page-buttons';

export interface PageProps extends PageButtons {
  isModal: Signal<boolean>;
  /** How many rows of the form have been drawn so far, and how many are on the pages before. */
  drawn: Signal<number>;
  before: number;
}

type PageField = FormlyFieldConfig<PageProps> & { props: PageProps };

/** The rows of a page. A long form is drawn bit by bit, so that its beginning is there at once. */
@Component({
  selector: 'wv-form-page',
  imports: [FormlyField],
  template: `
    @for (row of rows; track row) {
      <div class="onboarding-form-field-row">
        @for (field of row.fieldGroup; track field) {
          <formly-field [field]="field" />
        }
      </div>
    }
  `,
  host: { class: 'onboarding-form-field-group' },
})
export class PageComponent extends FieldType<PageField> {
  protected get rows(): FormlyFieldConfig[] {
    const { drawn, before } = this.props;
    return this.field.fieldGroup?.slice(0, Math.max(0, drawn() - before)) ?? [];
  }
}
