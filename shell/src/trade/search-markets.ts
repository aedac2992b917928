import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { AdaptivePanelComponent } from '@wv/design-system/adaptive-panel';
import { IconComponent } from '@wv/design-system/icon';
import { UserStore } from '@wv/domains/shared/user';
import { SearchPanelComponent } from './search-panel';

/** Finds an instrument from any page. The key "/" opens it, too. */
@Component({
  selector: 'app-search-markets',
  imports: [AdaptivePanelComponent, IconComponent, SearchPanelComponent, TranslocoPipe],
  template: `
    <button #box type="button" aria-haspopup="dialog" aria-keyshortcuts="/" (click)="isOpen.set(true)">
      <wv-ion-icon name="search" /><span>{{ 'header_search' | transloco }}</span
      ><kbd aria-hidden="true">/</kbd>
    </button>
    <!-- Its field covers the box. -->
    <wv-ion-adaptive-panel
      focusOn="input"
      [anchor]="box"
      [autoHeight]="false"
      [label]="'header_search' | transloco"
      [offset]="-44"
      [width]="400"
      [(open)]="isOpen"
    >
      <ng-template>
        @defer (on immediate) {
          <app-search-panel (picked)="show($event)" />
        }
      </ng-template>
    </wv-ion-adaptive-panel>
  `,
  styleUrl: './search-markets.css',
  host: { '(document:keydown)': 'takeKey($event)' },
})
export class SearchMarketsComponent {
  protected readonly isOpen = signal(false);
  private readonly router = inject(Router);
  private readonly held = inject(UserStore).heldAccount;

  protected show(symbolName: string): void {
    this.isOpen.set(false);
    // Clients who compete stay with the competition's account.
    const [competition] = (this.held() !== null && /^\/competitions\/[^/?]+/.exec(this.router.url)) || [];
    void this.router.navigate([competition ? `${competition}/trade` : `/${PATHS.trades}`, symbolName]);
  }

  /** Not while the client types or answers a dialog. */
  protected takeKey(event: KeyboardEvent): void {
    const isElsewhere = (event.target as Element).closest('input, textarea, select, [contenteditable], ion-modal, [role=dialog]');
    if (event.key !== '/' || event.ctrlKey || event.metaKey || event.altKey || isElsewhere) return;
    event.preventDefault();
    this.isOpen.set(true);
  }
}
