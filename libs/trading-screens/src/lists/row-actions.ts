import { Component, booleanAttribute, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { OnePressDirective } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** What can be done with a row: change it, and take it away. */
@Component({
  selector: 'app-row-actions',
  imports: [IconComponent, OnePressDirective, TranslocoPipe],
  template: `
    <button
      type="button"
      [attr.aria-label]="('positions_edit' | transloco) + ' ' + symbol()"
      [attr.title]="'positions_edit' | transloco"
      (click)="edited.emit()"
    >
      <wv-ion-icon name="pencil" [size]="14" />
    </button>
    <button
      wvIonOnePress
      type="button"
      [attr.data-sends]="isAtOnce() ? '' : null"
      [attr.aria-label]="(removal() | transloco) + ' ' + symbol()"
      [attr.title]="removal() | transloco"
      [loading]="isBusy()"
      (click)="removed.emit()"
    >
      <wv-ion-icon [name]="isBusy() ? 'loader-circle' : 'x-close'" [size]="16" [class.spin]="isBusy()" />
    </button>
  `,
  styleUrl: './row-actions.css',
})
export class RowActionsComponent {
  /** The key of the name of taking it away. */
  readonly removal = input.required<string>();
  /** Which row it is, for those who hear the buttons alone. */
  readonly symbol = input.required<string>();
  /** Taking it away asks nothing. */
  readonly isAtOnce = input(false, { transform: booleanAttribute });
  readonly isBusy = input(false);
  readonly edited = output();
  readonly removed = output();
}
