import { Component, input } from '@angular/core';
import { ValueControl, provideValueControl } from '../value-control';

/** A switch whose effect is immediate. */
@Component({
  selector: 'wv-ion-toggle',
  providers: [provideValueControl(ToggleComponent)],
  template: `
    <button
      type="button"
      role="switch"
      [attr.aria-label]="name()"
      [attr.aria-describedby]="describe(false)"
      [attr.aria-checked]="value()"
      [disabled]="disabled()"
      (click)="flip()"
    >
      <span class="track"></span>
      @if (label() || subLabel()) {
        <span>
          {{ label() }}
          @if (subLabel()) {
            <span class="sub-label">{{ subLabel() }}</span>
          }
        </span>
      }
    </button>
  `,
  styleUrl: './toggle.css',
  host: { '[class.size-24]': 'size() === 24', '[attr.aria-label]': 'null' },
})
export class ToggleComponent extends ValueControl<boolean> {
  readonly label = input<string>();
  readonly subLabel = input<string>();
  /** Names a switch without a label. */
  readonly name = input<string>(undefined, { alias: 'aria-label' });
  /** Height of the track in pixels: 20 or 24. */
  readonly size = input(20);

  constructor() {
    super(false);
  }

  protected flip(): void {
    this.commit(!this.value());
    this.touch();
  }
}
