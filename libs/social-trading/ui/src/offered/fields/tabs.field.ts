import { Component } from '@angular/core';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import type { SelectOption } from '../../controls';
import { Field } from '../../fields/field';

const all: SelectOption = { label: 'common.all', value: '' };

/** One choice of a few, as tabs that wrap; with `selectAll` the first of them stands for none. */
@Component({
  selector: 'common-wv-ion-tabs',
  imports: [TabButtonComponent],
  template: `
    @for (option of selectOptions; track option.value) {
      <button
        wvIonTabButton
        type="button"
        [active]="formControl.value === option.value"
        [disabled]="formControl.disabled"
        (click)="setValue(option)"
      >
        {{ option === all ? text(option.label, false) : text(option.label) }}
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: var(--spacing-md);
    }
  `,
  host: { role: 'group', '[attr.aria-label]': 'text(props.label) || null' },
})
export class TabsField extends Field<{ options: SelectOption[]; selectAll?: boolean }> {
  protected readonly all = all;

  get selectOptions(): readonly SelectOption[] {
    const { options, selectAll } = this.props;
    return selectAll && !options.some(({ label }) => label === all.label) ? [all, ...options] : options;
  }

  setValue({ value }: SelectOption): void {
    this.formControl.setValue(value);
  }
}
