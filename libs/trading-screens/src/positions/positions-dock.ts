import { Component, computed, inject, input } from '@angular/core';
import { OpenPositionsStore } from '@wv/domains/shared/client-trading/data-access';

export type DockView = 'positions' | 'orders' | 'history';

/** Positions, orders and history: under the chart on desktop, a page of its own on phones. */
@Component({
  selector: 'app-positions-dock',
  template: '<p class="num">{{ count() }}</p>',
})
export class PositionsDockComponent {
  /** What the page's address asks for. */
  readonly view = input<DockView>('positions');
  private readonly positions = inject(OpenPositionsStore);
  protected readonly count = computed(() => this.positions.openPositionsEntities().length);
}
