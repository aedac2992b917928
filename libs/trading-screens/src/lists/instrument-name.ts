import { Component, computed, inject, input } from '@angular/core';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { SymbolIconComponent } from '@wv/domains/shared/ui';
import { SymbolTextPipe } from '../figures/symbol-text.pipe';

/** An instrument in a list; its content appears below the name. */
@Component({
  selector: 'app-instrument-name',
  imports: [SymbolIconComponent, SymbolTextPipe],
  template: `
    <wv-symbol-icon
      [symbolName]="symbol()"
      [iconURL]="instrument()?.iconURL"
      [iconDarkURL]="instrument()?.iconDarkURL"
      [size]="size()"
    />
    <span
      ><b>{{ symbol() | symbolText }}</b
      ><ng-content
    /></span>
  `,
  styleUrl: './instrument-name.css',
})
export class InstrumentNameComponent {
  readonly symbol = input.required<string>();
  /** Of the picture, in px. */
  readonly size = input(20);
  private readonly symbols = inject(SymbolsStore);
  protected readonly instrument = computed(() => this.symbols.getSymbol(this.symbol()));
}
