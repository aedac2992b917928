import { Component, input } from '@angular/core';
import { ValueControl, provideValueControl } from '../value-control';

/** A switch whose effect is immediate. */
@Component({
  selector: 'wv-ion-toggle',
  providers: [provideValueControl(ToggleComponent)],
  template: `
    <button type="button" role="switch" [attr.aria-checked]="value()" [disabled]="disabled()" (click)="flip()">
      <span class="track"></span> {{ label() }}
    </button>
  `,
})
export class ToggleComponent extends ValueControl<boolean> {
  readonly label = input.required<string>();

  constructor() {
    super(false);
  }

  protected flip(): void {
    this.commit(!this.value());
    this.touch();
  }
}
