import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** The cross of a dialog. */
@Component({
  selector: 'common-dialog-close-button',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    <button
      wvIonButton
      type="button"
      size="24"
      buttonHierarchy="fullWidthIcon"
      [class]="closeButtonClass()"
      (click)="closed.emit()"
    >
      <wv-ion-icon slot="icon-only" name="x-close" />{{ 'controls_close' | transloco }}
    </button>
  `,
})
export class DialogCloseButtonComponent {
  readonly closeButtonClass = input('');
  readonly closed = output();
}
