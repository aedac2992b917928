import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { SymbolsStore } from '@wv/domains/shared/client-trading/data-access';
import { AssetsPipe, SymbolIconComponent, markOf } from '@wv/domains/shared/ui';
import { ST_ENVIRONMENT } from '@wv/social-trading/core/gateway';

/** An instrument's icon with its name; content marked `subtext` stands below the name, content marked `postfix` behind it. */
@Component({
  selector: 'common-symbol',
  imports: [SymbolIconComponent],
  providers: [AssetsPipe],
  template: `
    @if (symbolText()) {
      <div [class]="containerClass()">
        @if (symbol()) {
          <wv-symbol-icon
            [iconDarkURL]="picture().dark"
            [iconURL]="picture().light"
            [letters]="picture().letters"
            [size]="symbolWidth()"
            [symbolName]="symbol()"
            (logoFailed)="report()"
          />
        }
        <span>
          @if (!onlyIcon()) {
            <b>{{ symbolText() }}</b>
          }
          <ng-content select="[subtext]" />
        </span>
        <ng-content select="[postfix]" />
      </div>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    div {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
    }
    span {
      display: grid;
    }
    span:empty {
      display: none;
    }
    b {
      justify-self: start;
      direction: ltr;
      unicode-bidi: isolate;
      font: inherit;
      font-weight: 600;
    }
  `,
})
export class SymbolComponent {
  readonly symbol = input('');
  /** Without it nothing is shown at all. */
  readonly symbolText = input('');
  /** In px. */
  readonly symbolWidth = input(40);
  readonly onlyIcon = input(false, { transform: booleanAttribute });
  readonly containerClass = input('space-x-2');

  private readonly symbols = inject(SymbolsStore);
  private readonly assets = inject(AssetsPipe);
  private readonly isProduction = inject(ST_ENVIRONMENT).production;
  /** As its picture is called: "#US30" is "us30". */
  private readonly key = computed(() => this.symbol().toLowerCase().replace('#', ''));
  /** The gateway's logo or a mark of our own, as everywhere; for other instruments a picture by name, else two letters. */
  protected readonly picture = computed(() => {
    const known = this.symbols.getSymbol(this.symbol());
    const mark = markOf(this.symbol());
    if (known || 'flags' in mark || mark.kind) return { light: known?.iconURL, dark: known?.iconDarkURL };
    return {
      light: this.assets.transform(`images/instruments/${encodeURIComponent(this.key())}.webp`),
      letters: this.key().slice(0, 2).toUpperCase(),
    };
  });

  protected report(): void {
    if (!this.isProduction) console.warn(`Image not found: ${this.key()}`);
  }
}
