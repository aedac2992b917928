import { Component, input, output } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { ToggleComponent } from '@wv/design-system/toggle';

/** The product's switch, for a value that belongs to a row of a list. */
@Component({
  selector: 'common-slide-toggle',
  imports: [FormsModule, ToggleComponent],
  template: `
    <wv-ion-toggle
      [aria-label]="label()"
      [disabled]="disabled()"
      [ngModel]="modelValue()"
      (ngModelChange)="toggleChange.emit($event)"
    />
  `,
})
export class SlideToggleComponent {
  readonly modelValue = input(false);
  readonly disabled = input(false);
  /** What it switches, already translated. */
  readonly label = input<string>();
  readonly toggleChange = output<boolean>();
}
