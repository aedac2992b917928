import { Component, computed, inject, input } from '@angular/core';
import { ButtonComponent, type ButtonSize } from '../button';
import { RadioGroupComponent } from './radio-group';

const sizes: readonly string[] = ['24', '32', '40', '48', '56', '64'] satisfies ButtonSize[];

/** One choice of a radio group as a button over the full width. */
@Component({
  selector: 'wv-ion-radio-button',
  imports: [ButtonComponent],
  template: `
    <label wvIonButton [size]="size()" [buttonHierarchy]="isChecked() ? checkedButtonHierarchy() : 'border'">
      <input
        type="radio"
        class="sr-only"
        [name]="name()"
        [checked]="isChecked()"
        [disabled]="disabled()"
        (click)="handleClick()"
      />
      <ng-content />
    </label>
  `,
  styleUrl: './radio-button.css',
})
export class RadioButtonComponent {
  readonly value = input.required<unknown>();
  private readonly group = inject(RadioGroupComponent);
  readonly name = this.group.name;
  readonly disabled = this.group.disabled.asReadonly();
  readonly checkedButtonHierarchy = this.group.checkedButtonHierarchy;
  readonly isChecked = computed(() => this.group.value() === this.value());
  readonly size = computed(() => (sizes.includes(this.group.size()) ? this.group.size() : '32') as ButtonSize);

  /** False takes the click back: the form has refused the choice. */
  handleClick(): boolean {
    this.group.choose(this.value());
    return this.isChecked();
  }
}
