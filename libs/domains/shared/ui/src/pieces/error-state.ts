import { Component, ElementRef, booleanAttribute, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { worthAnotherTry } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { EmptyStateComponent } from '@wv/design-system/empty-state';
import { IconComponent } from '@wv/design-system/icon';
import { filter } from 'rxjs';

/**
 * Shown instead of something that could not be loaded, with a button to try again, which stays while that is under way. Once the
 * connection is back, it tries again by itself.
 */
@Component({
  selector: 'wv-error-state',
  imports: [ButtonComponent, EmptyStateComponent, IconComponent, TranslocoPipe],
  template: `
    <wv-ion-empty-state [message]="message()" [hideIcon]="hideIcon()" [iconTpl]="cloud">
      <button wvIonButton type="button" buttonHierarchy="border" size="40" [loading]="isLoading()" (click)="refresh.emit()">
        <wv-ion-icon slot="start" name="rotate-ccw" />
        {{ 'watchlists_Refresh' | transloco }}
      </button>
    </wv-ion-empty-state>
    <ng-template #cloud><wv-ion-icon class="cloud" name="cloud-off" /></ng-template>
  `,
  styleUrl: './centred.css',
  host: { 'data-sent': '' },
  styles: `
    .cloud {
      --icon-size: calc(var(--drawing-size, 148px) * 0.6);
      --icon-stroke: 1;
      color: var(--error);
    }
  `,
})
export class ErrorStateComponent {
  /** Already translated. */
  readonly message = input<string>();
  /** For a failure below rows that are there, or among other figures. */
  readonly hideIcon = input(false, { transform: booleanAttribute });
  /** Whether it is being tried again. */
  readonly isLoading = input(false);
  /** "Refresh" loads the whole page anew, which is for the client to decide. */
  readonly isByHand = input(false, { transform: booleanAttribute });
  readonly refresh = output();

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    worthAnotherTry()
      .pipe(
        // What stands in for a provider's page is there while that is shown, but not in the document.
        filter(() => host.isConnected && !this.isByHand() && !this.isLoading()),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.refresh.emit());
  }
}
