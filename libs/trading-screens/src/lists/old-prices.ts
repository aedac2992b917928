import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { NetworkService } from '@wv/network';

/** Says in a dialog that its prices have stopped: the page says so at its top, where the dialog dims or covers it. */
@Component({
  selector: 'app-old-prices',
  imports: [TranslocoPipe],
  template: `
    @if (!hasLivePrices()) {
      <p role="status">{{ 'frame_no_connection' | transloco }}</p>
    }
  `,
  styles: `
    :host {
      display: contents;
    }
    p {
      color: var(--warning);
      font: 500 var(--type-xs);
    }
  `,
})
export class OldPricesComponent {
  protected readonly hasLivePrices = inject(NetworkService).hasLivePrices;
}
