import { Component } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';
import { RadioOptionComponent } from '@wv/design-system/radio';

/** A platform to choose, with its picture. */
@Component({
  selector: 'wv-metatrader-version',
  imports: [IconComponent],
  template: `
    <label>
      <input
        type="radio"
        class="sr-only"
        [value]="value()"
        [name]="name()"
        [checked]="isChecked()"
        [disabled]="disabled()"
        (click)="handleClick()"
      />
      <wv-ion-icon [name]="$any(value())" [size]="40" />
      <span class="label"><ng-content /></span>
    </label>
  `,
  styleUrl: './tile.css',
  host: { class: 'option', '[class.selected]': 'isChecked()' },
})
export class MetatraderVersionComponent extends RadioOptionComponent {}
