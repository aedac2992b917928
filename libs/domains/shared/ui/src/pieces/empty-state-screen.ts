import { Component, input } from '@angular/core';
import { EmptyStateComponent } from '@wv/design-system/empty-state';

/** In place of a list that has nothing to show: rings that ripple outwards, a sentence, and the first step that stands inside. */
@Component({
  selector: 'wv-empty-state-screen',
  imports: [EmptyStateComponent],
  template: `
    <wv-ion-empty-state [message]="message()" [iconTpl]="rings"><ng-content /></wv-ion-empty-state>
    <ng-template #rings>
      <svg viewBox="0 0 150 150" aria-hidden="true">
        <circle cx="75" cy="75" r="67.5" />
        <circle cx="75" cy="75" r="67.5" />
        <circle cx="75" cy="75" r="67.5" />
        <circle cx="75" cy="75" r="67.5" />
      </svg>
    </ng-template>
  `,
  styleUrls: ['./centred.css', './rings.css'],
})
export class EmptyStateScreenComponent {
  /** Already translated. */
  readonly message = input<string>();
}
