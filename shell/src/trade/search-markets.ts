import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { holdKeyboard } from '@wv/core/util';
import { IconComponent } from '@wv/design-system/icon';
import { SearchPanelComponent } from './search-panel';
import { injectWayToTrades } from './way-to-trades';

/** Finds an instrument from any page. The key "/" opens it, too. */
@Component({
  selector: 'app-search-markets',
  imports: [IconComponent, SearchPanelComponent, TranslocoPipe],
  template: `
    <button #box type="button" aria-haspopup="dialog" aria-keyshortcuts="/" (click)="press(box)">
      <wv-ion-icon name="search" /><span>{{ 'header_search' | transloco }}</span
      ><kbd aria-hidden="true">/</kbd>
    </button>
    @defer (when isOpen(); prefetch on timer(3s)) {
      <app-search-panel [typed]="typed()" [anchor]="box" [(open)]="isOpen" (picked)="show($event)" />
    }
  `,
  styleUrl: './search-markets.css',
  host: { '(document:keydown)': 'takeKey($event)' },
})
export class SearchMarketsComponent {
  protected readonly isOpen = signal(false);
  /** The first letters of clients who are faster than the panel, which may still be loading. */
  protected readonly typed = signal('');
  private readonly router = inject(Router);
  private readonly wayToTrades = injectWayToTrades();

  protected show(symbolName: string): void {
    // The focus would go back to the link that was pressed last, and a second Enter would follow it.
    document.querySelector('main')?.focus();
    this.isOpen.set(false);
    void this.router.navigate([this.wayToTrades(), symbolName]);
  }

  protected press(box: HTMLElement): void {
    this.open();
    holdKeyboard(box, (typed) => this.typed.set(typed));
  }

  /** Not while the client types or answers a dialog. */
  protected takeKey(event: KeyboardEvent): void {
    const { key } = event;
    const isElsewhere = (event.target as Element).closest('input, textarea, select, [contenteditable], ion-modal, [role=dialog]');
    if (event.ctrlKey || event.metaKey || event.altKey || isElsewhere) return;
    // Space presses buttons, also if the panel never comes.
    if (this.isOpen() && /^\S$/.test(key)) this.typed.update((typed) => typed + key);
    else if (key === '/') this.open();
    else return;
    event.preventDefault();
  }

  private open(): void {
    this.typed.set('');
    this.isOpen.set(true);
  }
}
