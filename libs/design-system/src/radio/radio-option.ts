import { Component, computed, inject, input } from '@angular/core';
import { RadioGroupComponent } from './radio-group';

/** One choice of a radio group. Tiles with a look of their own are built on it. */
@Component({
  selector: 'wv-ion-radio-option',
  template: `
    <label class="choice">
      <input
        type="radio"
        class="wv-ion-radio"
        [name]="name()"
        [checked]="isChecked()"
        [disabled]="disabled()"
        (click)="handleClick()"
      />
      <span class="label"><ng-content /></span>
      @if (subLabel()) {
        <span class="sub-label">{{ subLabel() }}</span>
      }
    </label>
  `,
  styleUrl: '../checkbox/choice.css',
  host: { '[class]': '`size-${size()}`', '[style.--size.px]': 'size()' },
})
export class RadioOptionComponent {
  readonly value = input.required<unknown>();
  readonly subLabel = input<string>();
  protected readonly group = inject(RadioGroupComponent);
  readonly name = this.group.name;
  readonly disabled = this.group.disabled.asReadonly();
  readonly isInvalid = this.group.showError;
  readonly isChecked = computed(() => this.group.value() === this.value());
  readonly size = computed(() => (this.group.size() === '20' ? '20' : '16'));

  /** False takes the click back: the form has refused the choice. */
  handleClick(): boolean {
    this.group.choose(this.value());
    return this.isChecked();
  }
}
