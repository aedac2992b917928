import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';

/** Asks whether orders may go without a second press. */
@Component({
  selector: 'app-one-click-dialog',
  imports: [ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal [primaryButton]="'one_click_agree' | transloco" [secondaryButton]="'one_click_refuse' | transloco">
      <h2 wvIonModalHeader>{{ 'one_click_title' | transloco }}</h2>
      <p>{{ 'one_click_explanation' | transloco }}</p>
    </wv-ion-modal>
  `,
})
export class OneClickDialog {}
