import { Component, input, output } from '@angular/core';
import type { AbstractControl } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { followControl } from '@wv/design-system/value-control';
import type { SelectOption } from './select-option';

/** A row of pills to choose one or several values by. Several are a list, in the order of the pills. */
@Component({
  selector: 'common-pill',
  imports: [TabButtonComponent, TranslocoPipe],
  template: `
    @for (pill of pills(); track pill.value) {
      <button
        wvIonTabButton
        type="button"
        [class]="pillClass()"
        [active]="isChosen(pill.value)"
        [disabled]="isDisabled()"
        (click)="pick(pill.value)"
      >
        {{ bypassTranslation() ? pill.label : (pill.label | transloco) }}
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
  host: { role: 'group', '[class]': 'containerClass()', '[attr.aria-label]': 'label() || null' },
})
export class PillComponent {
  readonly control = input.required<AbstractControl>();
  readonly pills = input.required<readonly SelectOption[]>();
  readonly label = input('');
  readonly pillClass = input('');
  readonly containerClass = input('');
  readonly multiple = input(false);
  readonly bypassTranslation = input(false);
  readonly picked = output<unknown>();

  protected readonly isDisabled = followControl(this.control, ({ disabled }) => disabled);
  private readonly value = followControl<unknown>(this.control, ({ value }) => value);

  protected isChosen(value: unknown): boolean {
    const chosen = this.value();
    return this.multiple() ? Array.isArray(chosen) && chosen.includes(value) : chosen === value;
  }

  protected pick(value: unknown): void {
    const control = this.control();
    const isChosen = (one: unknown) => this.isChosen(one) !== (one === value);
    const values = this.pills().map((pill) => pill.value);
    control.setValue(this.multiple() ? values.filter(isChosen) : value);
    control.markAsDirty();
    control.markAsTouched();
    this.picked.emit(value);
  }
}
