import { Component, inject } from '@angular/core';
import { LoyaltyStore } from '@members-area/data-access-loyalty-program';
import { ProgrammeStateComponent } from '../programme/programme-state';
import { WVCCalculationDetailsComponent } from './calculation-details';
import { CoinCalculator } from './coin-calculator';
import { WVCCalculatorFormComponent } from './calculator-form';

/** Tells how many coins a trade would bring, and why. */
@Component({
  selector: 'lp-wvc-calculator',
  imports: [ProgrammeStateComponent, WVCCalculationDetailsComponent, WVCCalculatorFormComponent],
  template: `
    @if (information.isLoaded()) {
      <lp-wvc-calculator-form class="card" />
      <lp-wvc-calculation-details class="card" />
    } @else {
      <lp-programme-state />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-2xl);
      align-items: start;
    }
    .card:empty {
      display: none;
    }
    @media (width > 64em) {
      :host {
        grid-template-columns: repeat(2, minmax(0, 1fr));
      }
      lp-programme-state {
        grid-column: 1 / -1;
      }
      .card {
        padding: var(--spacing-3xl);
        border: 1px solid var(--borders-200);
        border-radius: var(--radius-3xl);
      }
    }
  `,
  providers: [CoinCalculator],
})
export class WVCCalculatorComponent {
  protected readonly information = inject(LoyaltyStore);
}
