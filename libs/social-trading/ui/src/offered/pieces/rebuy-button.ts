import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';

/** Starts a competition again; the page knows how often that may be. */
@Component({
  selector: 'common-rebuy-button',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    <button wvIonButton type="button" size="40" [disabled]="isLimitReached()" (click)="reset.emit()">
      @if (isLimitReached()) {
        {{ 'common.socialCompetitionResetTooltipRebuyLimitReached' | transloco }}
      } @else {
        {{ 'socialCompetitions.rebuy' | transloco }}
      }
    </button>
  `,
})
export class RebuyButtonComponent {
  readonly isLimitReached = input(false);
  readonly reset = output();
}
