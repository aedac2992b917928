import { Component, input } from '@angular/core';

const METALS = ['', 'gold', 'silver', 'bronze'];

/** A place in a ranking; only the first three wear metal. */
@Component({
  selector: 'st-rank',
  template: `{{ rank() ?? '–' }}`,
  styles: `
    :host {
      display: inline-grid;
      place-content: center;
      min-inline-size: 26px;
      block-size: 26px;
      color: var(--text-700);
      font: 600 var(--type-sm);
      font-variant-numeric: tabular-nums;
    }
    :host([data-metal]) {
      justify-self: center;
      border-radius: 50%;
      background: var(--metal);
      color: var(--tier-ink);
    }
    :host([data-metal='gold']) {
      --metal: var(--plate-gold);
    }
    :host([data-metal='silver']) {
      --metal: var(--plate-silver);
    }
    :host([data-metal='bronze']) {
      --metal: var(--plate-bronze);
    }
  `,
  host: { '[attr.data-metal]': '(hasMetal() && metals[rank() ?? 0]) || null' },
})
export class RankComponent {
  /** None for those who haven't competed. */
  readonly rank = input.required<number | undefined>();
  /** Nobody has earned any before it begins. */
  readonly hasMetal = input(true);
  protected readonly metals = METALS;
}
