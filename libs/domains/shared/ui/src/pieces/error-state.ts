import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { EmptyStateComponent } from '@wv/design-system/empty-state';
import { IconComponent } from '@wv/design-system/icon';

/** Shown instead of something that could not be loaded, with a button to try again. */
@Component({
  selector: 'wv-error-state',
  imports: [ButtonComponent, EmptyStateComponent, IconComponent, TranslocoPipe],
  template: `
    <wv-ion-empty-state [message]="message()" [hideIcon]="hideIcon()">
      <button wvIonButton type="button" buttonHierarchy="border" size="40" (click)="refresh.emit()">
        <wv-ion-icon slot="start" name="rotate-ccw" />
        {{ 'watchlists_Refresh' | transloco }}
      </button>
    </wv-ion-empty-state>
  `,
  styleUrl: './centred.css',
})
export class ErrorStateComponent {
  /** Already translated. */
  readonly message = input<string>();
  readonly hideIcon = input<boolean>();
  readonly refresh = output();
}
