import { Component, Signal, computed, inject, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { LoadState } from '@wv/core/data-access';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { EmptyStateComponent } from '@wv/design-system/empty-state';
import { SkeletonComponent } from '@wv/design-system/skeleton';

export type ListState = 'loading' | 'failed' | 'empty';

interface Loaded {
  isLoading: Signal<boolean>;
  loadState: Signal<LoadState | undefined>;
}

export const listStateOf = ({ isLoading, loadState }: Loaded): Signal<ListState> =>
  computed(() => (isLoading() ? 'loading' : loadState() === LoadState.Error ? 'failed' : 'empty'));

/** What a list shows while it has nothing to show. The first step out of an empty one may stand inside; else it leads to the markets. */
@Component({
  selector: 'app-list-state',
  imports: [ButtonComponent, EmptyStateComponent, RouterLink, SkeletonComponent, TranslocoPipe],
  template: `
    @switch (state()) {
      @case ('failed') {
        <wv-ion-empty-state [message]="'list_failed' | transloco" [hideIcon]="isDesktopWeb()">
          <button wvIonButton type="button" size="32" buttonHierarchy="border" (click)="refresh.emit()">
            {{ 'list_refresh' | transloco }}
          </button>
        </wv-ion-empty-state>
      }
      @case ('empty') {
        <wv-ion-empty-state [message]="empty() | transloco" hideIcon="true">
          <ng-content>
            @if (!isDesktopWeb()) {
              <a wvIonButton size="40" buttonHierarchy="border" [routerLink]="markets">{{ 'list_choose_market' | transloco }}</a>
            }
          </ng-content>
        </wv-ion-empty-state>
      }
      @default {
        @for (row of [1, 2, 3, 4]; track row) {
          <wv-ion-skeleton />
        }
      }
    }
  `,
  styleUrl: './list-state.css',
  host: { '[attr.aria-busy]': "state() === 'loading'" },
})
export class ListStateComponent {
  readonly state = input.required<ListState>();
  /** The key of the sentence for an empty list. */
  readonly empty = input.required<string>();
  readonly refresh = output();
  protected readonly markets = `/${PATHS.trades}`;
  protected readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
}
